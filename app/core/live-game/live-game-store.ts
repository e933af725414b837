import { type LiveGame, LiveGameAnswer } from '#shared/api/live-game';
import { callService } from '../api/call-service';
import { latestRequest } from '../async/latest-request';
import { startPolling } from '../async/polling';
import { useAuthStore } from '../session/auth-store';
import { createPlayerStore } from '../session/player-store';

const LIVE_GAME_POLL_MS = 30_000;

interface LiveGameState {
  /** The match that the player may go back to. */
  live: LiveGame | null;
  /** Rooms whose banner the player has closed. */
  dismissedRooms: readonly string[];
  /** Only the first answer after signing in may ask whether to rejoin; until then this is set. */
  launchPending: boolean;
  launchPrompt: boolean;
}

interface LiveGameStore extends LiveGameState {
  refresh(): Promise<void>;
  /** This match is over, and another one may still be running. */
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
    // Without an answer the last known match stays until the next refresh.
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

/** Refreshes now, regularly and whenever the player returns to the window, until the returned function is called. */
export function watchLiveGame(): () => void {
  const refresh = () => void useLiveGameStore.getState().refresh();
  const stopPolling = startPolling(refresh, LIVE_GAME_POLL_MS);
  window.addEventListener('focus', refresh);
  return () => {
    stopPolling();
    window.removeEventListener('focus', refresh);
  };
}
