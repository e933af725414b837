import { useEffect } from 'react';
import { useProfileStore } from '../../../core/profile/profile-store';
import { useLiveTournamentStore } from '../live-tournament-store';

/**
 * Opens the connection for live tournaments. Also loads the player's profile, because these pages have no frame that
 * would do it.
 */
export function useLiveConnection(): void {
  useEffect(() => {
    useLiveTournamentStore.getState().connect();
    const { profile, loadProfile } = useProfileStore.getState();
    if (!profile) void loadProfile();
  }, []);
}
