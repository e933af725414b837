import type { LobbyState } from '#shared/api/lobbies';
import { deviceNow } from '#shared/lib/now';
import { createPlayerStore } from '../../core/session/player-store';

interface LobbyRoom {
  lobby: LobbyState | null;
  /** The player's own id in the lobby. */
  playerId: string | null;
  isConnected: boolean;
  /** Why the lobby couldn't be joined; shown in its place. */
  error: string | null;
}

interface LobbyStore extends LobbyRoom {
  /** The last one the player was in, also after `reset`. The service may keep it for them, or run its draft. */
  lastLobby: LobbyState | null;
  /** When the player left it, in milliseconds of `deviceNow`. */
  leftAt: number;
  setLobby(lobby: LobbyState): void;
  setPlayerId(playerId: string): void;
  setConnected(isConnected: boolean): void;
  setError(error: string): void;
  reset(): void;
}

const NO_LOBBY: LobbyRoom = {
  lobby: null,
  playerId: null,
  isConnected: false,
  error: null,
};

/** The lobby that the player is in, as the service last described it. The draft after it reads it too. */
export const useLobbyStore = createPlayerStore<LobbyStore>((set) => ({
  ...NO_LOBBY,
  lastLobby: null,
  leftAt: 0,
  setLobby: (lobby) => set({ lobby, lastLobby: lobby, error: null }),
  setPlayerId: (playerId) => set({ playerId }),
  setConnected: (isConnected) => set({ isConnected }),
  setError: (error) => set({ error }),
  reset: () => set({ ...NO_LOBBY, leftAt: deviceNow() }),
}));
