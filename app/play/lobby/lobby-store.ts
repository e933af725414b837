import type { LobbyState } from '#shared/api/lobbies';
import { deviceNow } from '#shared/lib/now';
import { createPlayerStore } from '../../core/session/player-store';

interface LobbyRoom {
  lobby: LobbyState | null;
  /** The id of the current player in the lobby. */
  playerId: string | null;
  isConnected: boolean;
  /** Why the lobby could not be joined. Shown instead of it. */
  error: string | null;
}

interface LobbyStore extends LobbyRoom {
  /**
   * The player's last lobby, which is kept after `reset`: the player may return to it, and its draft needs the
   * settings.
   */
  lastLobby: LobbyState | null;
  /** When the player left the last lobby, as a value of `deviceNow`. */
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

/** The player's lobby, as last sent by the service. The draft also reads it. */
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
