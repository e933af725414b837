import { useEffect } from 'react';
import { startPackAutoUpdateTimer, usePackStore } from '../../content/packs/pack-store';
import { startPolling } from '../../core/async/polling';
import { useProfileStore } from '../../core/profile/profile-store';
import { handleEvents } from '../../core/realtime/handle-events';
import { getSocket } from '../../core/realtime/socket';
import { useAuthStore } from '../../core/session/auth-store';
import { useConversationStore } from '../../social/chats/conversation-store';

const CONVERSATIONS_POLL_MS = 60_000;

/** Keeps going what the player relies on wherever they are in the frame. A component, so that only it is redrawn. */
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
    // Else a service that was away for a moment would leave the frame without its player.
    return handleEvents(getSocket(), { connect: loadMissingProfile, connect_error: checkRefusedSession });
  }, []);

  return null;
}

function loadMissingProfile(): void {
  const { hasFailed, loadProfile } = useProfileStore.getState();
  if (hasFailed) void loadProfile();
}

/** `loadProfile` signs out whose session has ended, as by a new password on another device. */
function checkRefusedSession(): void {
  // The connection would be tried again if it had only failed.
  if (!getSocket().active) void useProfileStore.getState().loadProfile();
}
