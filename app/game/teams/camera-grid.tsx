/*
 * Lays out the video boards of a team match in two rows and connects each board with the media,
 * camera settings and profile of its player. `CameraGrid` takes the streams of the peers from
 * `view.media` and passes them to `PeerTile`, while `OwnTile` reads the player's own face camera
 * and profile itself. Mirroring and flipping are kept in each `PeerTile`, so they change the
 * picture for this viewer and leave the other tiles alone.
 */
import { type ReactNode, useState } from 'react';
import type { GamePlayer } from '#shared/api/game-state';
import { Avatar } from '../../core/kit/portraits/avatar';
import { useProfileStore } from '../../core/profile/profile-store';
import { useLocalStream } from '../../media/peer/use-local-stream';
import { composeVideoTransform, DEFAULT_CAMERA_VIEW } from '../../media/view/opponent-view';
import { FlipIcon, MirrorIcon } from '../../media/view/view-icons';
import { usePlayerProfile } from '../duel/use-player-profile';
import { CameraUnconfirmedBadge } from '../hud/camera-unconfirmed-badge';
import { FaceCamTile } from '../hud/face-cam-tile';
import { OwnBoard } from '../hud/own-board';
import { PeerBoard } from '../hud/peer-board';
import { ViewButton } from '../hud/view-button';
import { useTableStore } from '../room/table-store';
import type { TableView } from '../room/table-view';
import { mediaOf, type PeerMedia } from '../room/use-table-media';
import './camera-grid.css';

interface CameraGridProps {
  view: TableView;
  partner: GamePlayer | undefined;
  opponents: readonly GamePlayer[];
  /** Overlays on the row of the player's own team. */
  children?: ReactNode;
}

/** The boards of both teams: the opponents above, the player and their partner below. */
export function CameraGrid(props: CameraGridProps) {
  const { view, partner, opponents, children } = props;
  // The grid has room for two opponents; further ones get no tile. With fewer than two, the
  // missing one is undefined and its tile shows the vacancy text.
  const [first, second] = opponents;
  // The key ties a tile to its player. If another player takes the place, React mounts a new tile,
  // so the mirror and flip settings of the previous player aren't applied to the new one.
  const tileOf = (player: GamePlayer | undefined, side: 'magenta' | 'green') => (
    <PeerTile key={player?.id} player={player} side={side} media={mediaOf(view.media, player)} />
  );
  return (
    <div className="qlmr-camera-grid">
      <div className="qlmr-camera-grid__row">
        {tileOf(first, 'magenta')}
        {tileOf(second, 'magenta')}
      </div>
      <div className="qlmr-camera-grid__row">
        <OwnTile view={view} />
        {tileOf(partner, 'green')}
        {children}
      </div>
    </div>
  );
}

/**
 * The player's own board. The face camera is laid over it only while there is a local face stream,
 * and it is mirrored, unlike the face cameras of the others. The profile can be missing, in which
 * case the avatar gets an empty name.
 */
function OwnTile({ view }: { view: TableView }) {
  const face = useLocalStream('face');
  const profile = useProfileStore((store) => store.profile);
  return (
    <OwnBoard
      view={view}
      label="Your Board"
      saysLive
      face={
        face && (
          <FaceCamTile stream={face} isMirrored>
            <Avatar url={profile?.avatarUrl} name={profile?.displayName ?? ''} />
          </FaceCamTile>
        )
      }
    />
  );
}

interface PeerTileProps {
  player: GamePlayer | undefined;
  side: 'magenta' | 'green';
  media: PeerMedia;
}

function PeerTile({ player, side, media }: PeerTileProps) {
  // What this viewer has chosen for this tile. It lives as long as the tile is mounted.
  const [view, setView] = useState(DEFAULT_CAMERA_VIEW);
  const avatarUrl = usePlayerProfile(player?.id)?.avatarUrl;
  // The stored camera settings of this player. They are combined with the viewer's own choice
  // below, so the two buttons don't write to the table store.
  const camera = useTableStore(({ cameras }) => cameras.get(player?.id ?? ''));
  const { board, voice, face, isConnected, reconnectState } = media;
  // Undefined for an empty place. The board then has no label, and the view buttons are left out
  // because they are rendered only for a player.
  const name = player?.displayName;
  return (
    <PeerBoard
      {...{ side, player, voice, avatarUrl, isConnected, reconnectState }}
      stream={board}
      label={name && `${name}'s Board`}
      vacancy="Waiting for player..."
      transform={composeVideoTransform(camera, view)}
      face={
        face && (
          <FaceCamTile stream={face}>
            <Avatar url={avatarUrl} name={name ?? ''} />
          </FaceCamTile>
        )
      }
    >
      {player && (
        <>
          <div className="qlmr-camera-grid__unconfirmed">
            <CameraUnconfirmedBadge playerId={player.id} />
          </div>
          <div className="qlmr-view-controls">
            <ViewButton
              icon={<MirrorIcon />}
              name="Mirror"
              label="Mirror this camera (your view only)"
              isOn={view.mirrored}
              onClick={() => setView({ ...view, mirrored: !view.mirrored })}
            />
            <ViewButton
              icon={<FlipIcon />}
              name="Flip"
              label="Flip this camera (your view only)"
              isOn={view.flippedVertical}
              onClick={() => setView({ ...view, flippedVertical: !view.flippedVertical })}
            />
          </div>
        </>
      )}
    </PeerBoard>
  );
}
