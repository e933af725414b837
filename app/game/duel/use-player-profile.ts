import { useEffect, useState } from 'react';
import { PlayerRecord } from '#shared/api/players';
import { callService } from '../../core/api/call-service';
import { playerPath } from '../../core/api/player-requests';
import { type PlayerProfile, playerProfile } from '../../core/profile/player-profile';

/** What another player at the table looks like, or null as long as that isn't known. */
export function usePlayerProfile(id: string | undefined): PlayerProfile | null {
  const [profile, setProfile] = useState<PlayerProfile | null>(null);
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
  return profile;
}
