import { useEffect } from 'react';
import { useProfileStore } from '../../core/profile/profile-store';

/** The signed-in player's id. Outside the frame nobody else asks who that is. */
export function useOwnPlayerId(): string | undefined {
  const playerId = useProfileStore((store) => store.profile?.id);
  useEffect(() => {
    if (!useProfileStore.getState().profile) void useProfileStore.getState().loadProfile();
  }, []);
  return playerId;
}
