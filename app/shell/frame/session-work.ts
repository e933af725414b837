import { useEffect } from 'react';
import { startPackAutoUpdateTimer, usePackStore } from '../../content/packs/pack-store';
import { startPolling } from '../../core/async/polling';
import { useProfileStore } from '../../core/profile/profile-store';
import { handleEvents } from '../../core/realtime/handle-events';
import { getSocket } from '../../core/realtime/socket';
import { useAuthStore } from '../../core/session/auth-store';
import { useConversationStore } from '../../social/chats/conversation-store';

const CONVERSATIONS_POLL_MS = 60_000;

/**
 * The background work for a signed-in player, such as polling. A component of its own, so that its updates don't
 * re-render the frame.
 */
export function SessionWork(): null {
  const playerId = useAuthStore((store) => store.playerId);

  useEffect(() => {
    if (!playerId) return;
    return startPolling(useConversationStore.getState().loadConversations, CONVERSATIONS_POLL_MS);
  }, [playerId]);

  useEffect(() => {
    void useProfileStore.getState().loadProfile();
    void usePackStore.getState().applyAvailableUpdates();
    startPackAutoUpdateTimer();
    // Without this, the frame would keep showing "Sign In" after the service was unreachable for a moment.
    return handleEvents(getSocket(), { connect: loadMissingProfile });
  }, []);

  return null;
}

function loadMissingProfile(): void {
  const { hasFailed, loadProfile } = useProfileStore.getState();
  if (hasFailed) void loadProfile();
}
