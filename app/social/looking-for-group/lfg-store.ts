import { type LfgListing, LfgServerEvents } from '#shared/api/looking-for-group';
import { handleEvents } from '../../core/realtime/handle-events';
import { getConnectedSocket, getSocket } from '../../core/realtime/socket';
import { createPlayerStore } from '../../core/session/player-store';

interface LfgState {
  /** In the order of their arrival. */
  listings: readonly LfgListing[];
  /** Players who are connected. */
  onlineCount: number;
  /** Whether the board is being followed; `status` tells how that goes. */
  isConnected: boolean;
  status: 'connecting' | 'live' | 'offline';
}

interface LfgStore extends LfgState {
  /** Follows the board, for a player who may not be known yet. */
  connect(playerId?: string, displayName?: string): void;
  disconnect(): void;
  /** Asks a friend into the player's lobby. Answers whether it could be said. */
  inviteFriend(targetPlayerId: string, lobbyCode: string): boolean;
}

/** The board on which players look for others to play with. */
export const useLfgStore = createPlayerStore<LfgStore>((set, get) => {
  let stopListening = () => {};
  return {
    listings: [],
    onlineCount: 0,
    isConnected: false,
    status: 'connecting',

    connect(playerId) {
      if (get().isConnected) return;
      const socket = getConnectedSocket();
      const subscribe = () => {
        socket.emit('lfg:subscribe', { playerId });
        set({ status: 'live' });
      };
      stopListening = handleEvents(
        socket,
        {
          connect: subscribe,
          disconnect: () => set({ status: 'offline' }),
          'lfg:listings': (listings) =>
            set({ listings: listings.filter(({ expiresAt }) => expiresAt > Date.now()) }),
          'lfg:online_count': (onlineCount) => set({ onlineCount }),
        },
        LfgServerEvents,
      );
      set({ isConnected: true, status: 'connecting' });
      if (socket.connected) subscribe();
    },

    disconnect() {
      stopListening();
      const socket = getSocket();
      // Kept for later, it would be said in the name of whoever connects next.
      if (socket.connected) socket.emit('lfg:unsubscribe');
      set({ isConnected: false, status: 'offline' });
    },

    inviteFriend(targetPlayerId, lobbyCode) {
      const socket = getSocket();
      // Kept for later, the friend would be called to a table that is long empty.
      if (socket.connected) socket.emit('friend:invite', { targetPlayerId, lobbyCode });
      return socket.connected;
    },
  };
});
