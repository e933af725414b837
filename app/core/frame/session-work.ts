/*
 * Runs background work for the frame and draws nothing. Conversations are polled while there is a
 * player id, the profile and the packs are loaded on mount, and the LFG connection follows the
 * profile's id and name.
 */
import { useEffect } from 'react';
import { startPackAutoUpdateTimer, usePackStore } from '../../content/packs/pack-store';
import { useConversationStore } from '../../social/rail/conversation-store';
import { useLfgStore } from '../../social/rail/lfg-store';
import { startPolling } from '../async/polling';
import { useProfileStore } from '../profile/profile-store';
import { useAuthStore } from '../session/auth-store';

const CONVERSATIONS_POLL_MS = 60_000;

/** Keeps going what the player relies on wherever they are in the frame. A component, so that only it is redrawn. */
export function SessionWork(): null {
  const playerId = useAuthStore((store) => store.playerId);
  const profileId = useProfileStore((store) => store.profile?.id);
  const displayName = useProfileStore((store) => store.profile?.displayName);

  useEffect(() => {
    if (!playerId) return;
    // The result is the effect's cleanup, which React runs before it polls for another player.
    return startPolling(useConversationStore.getState().loadConversations, CONVERSATIONS_POLL_MS);
  }, [playerId]);

  useEffect(() => {
    void useProfileStore.getState().loadProfile();
    void usePackStore.getState().applyAvailableUpdates();
    startPackAutoUpdateTimer();
  }, []);

  useEffect(() => {
    const { connect, disconnect } = useLfgStore.getState();
    // Without a profile both are undefined. When one arrives, React disconnects first and then
    // connects with its values.
    connect(profileId, displayName);
    return disconnect;
  }, [profileId, displayName]);

  return null;
}
