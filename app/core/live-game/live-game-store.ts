import type { LiveGame } from '#shared/api/live-game';
import { finiteOrNull } from '#shared/lib/numbers';
import { isRecord } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import { authedFetch } from '../api/authed-fetch';
import { textList } from '../api/fields';
import { SERVER_ORIGIN } from '../api/origin';
import { latestRequest } from '../async/latest-request';
import { startPolling } from '../async/polling';
import { useAuthStore } from '../session/auth-store';
import { createPlayerStore } from '../session/player-store';

const LIVE_GAME_POLL_MS = 30_000;

export function parseLiveGame(body: unknown): LiveGame | null {
  const game = isRecord(body) ? body.game : null;
  if (!isRecord(game) || typeof game.roomCode !== 'string') return null;
  return {
    roomCode: game.roomCode,
    gameType: textOf(game.gameType),
    isStarted: game.isStarted === true,
    opponents: textList(game.opponents),
    connected: game.connected === true,
    reconnectExpiresAt: finiteOrNull(game.reconnectExpiresAt),
  };
}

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
    try {
      const response = await authedFetch(`${SERVER_ORIGIN}/api/me/live-game`, { cache: 'no-store' });
      const live = response.ok && parseLiveGame(await response.json());
      if (live === false || !isCurrent()) return;
      set(({ launchPending, launchPrompt }) => ({
        live,
        launchPending: false,
        launchPrompt: launchPending ? live !== null : launchPrompt,
      }));
    } catch {
      // The last known match stays until the next refresh.
    }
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
