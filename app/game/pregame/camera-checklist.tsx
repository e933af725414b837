import { requiredAreasFor } from '#shared/camera/required-areas';
import type { GameType } from '#shared/games/game-types';
import { FormMessage } from '../../core/kit/notices/form-message';
import { boardCameraDevice } from '../../media/board-camera';
import { useMonitoringStore } from '../../media/camera-profiles/monitoring-store';
import { boardCameraConstraints } from '../../media/peer/capture';
import { StreamVideo } from '../../media/stream-video';
import { useCameraStream } from '../../media/use-camera-stream';

/** Whoever opens a camera first decides on its picture for all others: here for the whole match. */
const matchConstraints = (deviceId: string) =>
  boardCameraConstraints(useMonitoringStore.getState().profile.cameraQuality, deviceId);

interface CameraChecklistProps {
  gameType: GameType;
  ticked: readonly string[];
  onToggle: (areaId: string) => void;
  error: string | null;
}

/** Has the player see for themselves that the camera shows all of their table. */
export function CameraChecklist({ gameType, ticked, onToggle, error }: CameraChecklistProps) {
  const deviceId = useMonitoringStore(({ profile }) => boardCameraDevice(profile));
  const stream = useCameraStream(deviceId, matchConstraints);
  const areas = requiredAreasFor(gameType);
  return (
    <div className="qlmr-checklist">
      <div className="qlmr-checklist__view">
        {stream ? <StreamVideo stream={stream} /> : <p>Camera preview unavailable</p>}
        <span className="qlmr-checklist__frame" aria-hidden="true" />
        <p className="qlmr-checklist__legend">
          Keep these in view: {areas.map(({ label }) => label).join(' · ')}
        </p>
      </div>
      <div className="qlmr-checklist__areas">
        <p>Frame your camera so every area is visible, then tick each one before Ready.</p>
        <ul aria-label="Required camera areas">
          {areas.map(({ id, label, hint }) => (
            <li key={id}>
              <label>
                <input type="checkbox" checked={ticked.includes(id)} onChange={() => onToggle(id)} />
                <span>
                  <strong>{label}</strong>
                  <small>{hint}</small>
                </span>
              </label>
            </li>
          ))}
        </ul>
        <FormMessage tone="error">{error}</FormMessage>
      </div>
    </div>
  );
}
