import { useEffect } from 'react';
import { useProfileStore } from '../../core/profile/profile-store';

/**
 * The id of the signed-in player. Loads the profile if necessary, because pages without the frame may be the first to
 * need it.
 */
export function useOwnPlayerId(): string | undefined {
  const playerId = useProfileStore((store) => store.profile?.id);
  useEffect(() => {
    if (!useProfileStore.getState().profile) void useProfileStore.getState().loadProfile();
  }, []);
  return playerId;
}
