/*
 * Tells whether the camera zones are set up and links to the camera settings. The caller decides
 * isReady, which changes only the texts and the data-ready attribute; the link is there in both
 * cases. The lobby's path goes along as returnTo in the button's state.
 */
import { GoButton } from '../../../core/kit/buttons/go-button';
import { Panel } from '../../../core/kit/layout/panel';
import { lobbyPath } from '../../lobbies/lobby-path';
import './camera-zones-card.css';

/** A link to the camera settings, from which the player can return here. */
export function CameraZonesCard({ code, isReady }: { code: string; isReady: boolean }) {
  return (
    <Panel accent="arena" title="Camera Zones" padding="sm">
      <p className="qlmr-camera-zones" data-ready={isReady}>
        {isReady
          ? 'Zones configured — ready to play'
          : 'Camera zones must be set up before starting a CV match. You need at least a Dice Zone configured.'}
      </p>
      <GoButton className="qlmr-btn qlmr-btn--sm" to="/settings/camera" state={{ returnTo: lobbyPath(code) }}>
        {isReady ? 'Edit Zones' : 'Set Up Camera Zones'}
      </GoButton>
    </Panel>
  );
}
