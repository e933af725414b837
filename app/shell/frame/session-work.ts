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
    return handleEvents(getSocket(), { connect: loadMissingProfile, connect_error: checkRefusedSession });
  }, []);

  return null;
}

function loadMissingProfile(): void {
  const { hasFailed, loadProfile } = useProfileStore.getState();
  if (hasFailed) void loadProfile();
}

/** If the session has ended, e.g. because of a new password on another device, `loadProfile` signs the player out. */
function checkRefusedSession(): void {
  // After a network error the socket stays active and tries again. It isn't active if the service refused the
  // connection.
  if (!getSocket().active) void useProfileStore.getState().loadProfile();
}
