import { type LiveGame, LiveGameAnswer } from '#shared/api/live-game';
import { callService } from '../api/call-service';
import { latestRequest } from '../async/latest-request';
import { startPolling } from '../async/polling';
import { useAuthStore } from '../session/auth-store';
import { createPlayerStore } from '../session/player-store';

const LIVE_GAME_POLL_MS = 30_000;

interface LiveGameState {
  /** The running match that the player can rejoin. */
  live: LiveGame | null;
  /** The room codes for which the player closed the banner. */
  dismissedRooms: readonly string[];
  /** True until the first answer after signing in: only that one may open the prompt to rejoin. */
  launchPending: boolean;
  launchPrompt: boolean;
}

interface LiveGameStore extends LiveGameState {
  refresh(): Promise<void>;
  /** Removes a match that has ended. Another one may still be running. */
  end(roomCode: string): void;
  dismiss(roomCode: string): void;
  closeLaunchPrompt(): void;
  reset(): void;
}

const INITIAL: LiveGameState = { live: null, dismissedRooms: [], launchPending: true, launchPrompt: false };

const requests = latestRequest();

export const useLiveGameStore = createPlayerStore<LiveGameStore>((set, get) => ({
  ...INITIAL,

  async refresh() {
    if (!useAuthStore.getState().isAuthenticated) return;
    const isCurrent = requests.begin();
    const answer = await callService('/api/me/live-game', LiveGameAnswer).catch(() => null);
    // After a failed request, keep the last known match until the next refresh.
    if (!answer || !isCurrent()) return;
    const { game: live } = answer;
    set(({ launchPending, launchPrompt }) => ({
      live,
      launchPending: false,
      launchPrompt: launchPending ? live !== null : launchPrompt,
    }));
  },

  end(roomCode) {
    if (get().live?.roomCode === roomCode) set({ live: null });
    void get().refresh();
  },

  dismiss(roomCode) {
    const { dismissedRooms } = get();
    if (!dismissedRooms.includes(roomCode)) set({ dismissedRooms: [...dismissedRooms, roomCode] });
  },

  closeLaunchPrompt: () => set({ launchPrompt: false }),

  reset: () => set(INITIAL),
}));

/**
 * Refreshes immediately, at every interval and when the window gets the focus, until the returned function is called.
 */
export function watchLiveGame(): () => void {
  const refresh = () => void useLiveGameStore.getState().refresh();
  const stopPolling = startPolling(refresh, LIVE_GAME_POLL_MS);
  window.addEventListener('focus', refresh);
  return () => {
    stopPolling();
    window.removeEventListener('focus', refresh);
  };
}
