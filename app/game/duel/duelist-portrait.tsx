/*
 * Shows a duelist's face camera in a framed tile that also holds their avatar. The player's own
 * portrait takes the local stream and the stored profile, while the opponent's gets its stream
 * from the caller and looks the profile up by player id. Both end in the same `Portrait`.
 */
import type { GamePlayer } from '#shared/api/game-state';
import { Avatar } from '../../core/kit/portraits/avatar';
import { PortraitFrame } from '../../core/kit/portraits/portrait-frame';
import type { PlayerProfile } from '../../core/profile/player-profile';
import { useProfileStore } from '../../core/profile/profile-store';
import { useLocalStream } from '../../media/peer/use-local-stream';
import { FaceCamTile } from '../hud/face-cam-tile';
import { usePlayerProfile } from './use-player-profile';

/** The player's own face camera, mirrored. */
export function OwnPortrait({ player }: { player: GamePlayer | null }) {
  const face = useLocalStream('face');
  const profile = useProfileStore((store) => store.profile);
  return <Portrait face={face} profile={profile} name={player?.displayName ?? ''} isMirrored />;
}

interface OpponentPortraitProps {
  player: GamePlayer | null;
  face: MediaStream | null;
}

export function OpponentPortrait({ player, face }: OpponentPortraitProps) {
  const profile = usePlayerProfile(player?.id);
  return <Portrait face={face} profile={profile} name={player?.displayName ?? ''} />;
}

interface PortraitProps {
  face: MediaStream | null;
  profile: PlayerProfile | null;
  name: string;
  isMirrored?: boolean;
}

/**
 * Until a profile is there, the border is `none` and the avatar has only the name. The avatar is
 * keyed by its URL, so a changed picture mounts a new one without the old one's state.
 */
function Portrait({ face, profile, name, isMirrored }: PortraitProps) {
  const url = profile?.avatarUrl;
  return (
    <PortraitFrame border={profile?.cosmetics.activePortraitBorder ?? 'none'} size="sm">
      <FaceCamTile stream={face} isMirrored={isMirrored}>
        <Avatar key={url} url={url} name={name} />
      </FaceCamTile>
    </PortraitFrame>
  );
}
