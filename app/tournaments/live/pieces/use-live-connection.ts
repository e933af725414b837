import { useEffect } from 'react';
import { useProfileStore } from '../../../core/profile/profile-store';
import { useLiveTournamentStore } from '../live-tournament-store';

/** For every screen of live tournaments: connects the player, and learns who they are where no frame has done so. */
export function useLiveConnection(): void {
  useEffect(() => {
    useLiveTournamentStore.getState().connect();
    const { profile, loadProfile } = useProfileStore.getState();
    if (!profile) void loadProfile();
  }, []);
}
