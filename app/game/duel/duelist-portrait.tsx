import { useEffect, useState, useSyncExternalStore } from 'react';
import type { GamePlayer } from '#shared/api/game-state';
import { PlayerRecord } from '#shared/api/players';
import { callService } from '../../core/api/call-service';
import { playerPath } from '../../core/api/player-requests';
import { Avatar } from '../../core/kit/portraits/avatar';
import { PortraitFrame } from '../../core/kit/portraits/portrait-frame';
import { type PlayerProfile, playerProfile } from '../../core/profile/player-profile';
import { useProfileStore } from '../../core/profile/profile-store';
import { getFaceCamStream, subscribeFaceCamStream } from '../../media/peer/face-camera';
import { FaceCamTile } from '../hud/face-cam-tile';

/** The player's own face, as they would see it in a mirror. */
export function OwnPortrait() {
  const face = useSyncExternalStore(subscribeFaceCamStream, getFaceCamStream);
  const profile = useProfileStore((store) => store.profile);
  return <Portrait face={face} profile={profile} name={profile?.displayName ?? ''} isMirrored />;
}

interface OpponentPortraitProps {
  player: GamePlayer | null;
  face: MediaStream | null;
}

export function OpponentPortrait({ player, face }: OpponentPortraitProps) {
  const [profile, setProfile] = useState<PlayerProfile | null>(null);
  const id = player?.id;
  useEffect(() => {
    if (!id) return;
    let isGone = false;
    callService(playerPath(id), PlayerRecord).then(
      (record) => !isGone && setProfile(playerProfile(record)),
      () => {},
    );
    return () => {
      isGone = true;
      setProfile(null);
    };
  }, [id]);
  return <Portrait face={face} profile={profile} name={player?.displayName ?? ''} />;
}

interface PortraitProps {
  face: MediaStream | null;
  profile: PlayerProfile | null;
  name: string;
  isMirrored?: boolean;
}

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
