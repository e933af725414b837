import {
  CreateListingAnswer,
  type LfgListing,
  type LfgMode,
  type LfgRefusal,
  LfgServerEvents,
} from '#shared/api/looking-for-group';
import { localDateTimeText, SECOND_MS } from '#shared/lib/dates';
import { serviceNow } from '#shared/lib/now';
import { askService } from '../core/realtime/ask-service';
import { handleEvents } from '../core/realtime/handle-events';
import { getConnectedSocket, getSocket } from '../core/realtime/socket';
import { handleAgeGateError } from '../core/session/age-gate';
import { createPlayerStore } from '../core/session/player-store';
import { sessionPlayerId } from '../core/session/session';

/** As long as players wait before they press again. */
const CREATE_LIMIT_MS = 10 * SECOND_MS;

export interface LobbyInvitation {
  fromName: string;
  lobbyCode: string;
}

interface LfgState {
  /** In the order of their arrival. */
  listings: readonly LfgListing[];
  /** The player's own, which stays on the board until the service takes it off. */
  myListing: Pick<LfgListing, 'id'> | null;
  /** Players who are connected. */
  onlineCount: number;
  /** Whether the board is being followed; `status` tells how that goes. */
  isConnected: boolean;
  status: 'connecting' | 'live' | 'offline';
  /** What the service last refused. */
  chatError: string | null;
  /** Into the lobbies of others, each to be answered, oldest first. */
  invitations: readonly LobbyInvitation[];
}

/** Without an `error` the service hasn't said why. */
type CreateListingResult = { ok: true } | { ok: false; error: string | undefined };

interface LfgStore extends LfgState {
  /** Follows the board, for a player who may not be known yet. */
  connect(playerId?: string, displayName?: string): void;
  disconnect(): void;
  createListing(message: string, mode: LfgMode, characters: readonly string[]): Promise<CreateListingResult>;
  /** Takes the player's own listing off the board. */
  removeListing(): void;
  /** Asks the author of a listing into the player's lobby. Answers whether it could be said. */
  invitePlayer(listingId: string, lobbyCode: string): boolean;
  /** The same for a friend. */
  inviteFriend(targetPlayerId: string, lobbyCode: string): boolean;
  /** For an invitation that the player has answered, either way. */
  settleInvitation(lobbyCode: string): void;
  clearChatError(): void;
}

function muteText(until: string | undefined): string {
  const end = localDateTimeText(until);
  return end ? `You're muted until ${end}.` : "You're muted.";
}

function refusalText(refusal: LfgRefusal): string | undefined {
  return handleAgeGateError(refusal)?.message ?? refusal.error;
}

/** The board on which players look for others to play with. */
export const useLfgStore = createPlayerStore<LfgStore>((set, get) => {
  let stopListening = () => {};

  const dropListing = (id: string) =>
    set(({ listings }) => ({ listings: listings.filter((listing) => listing.id !== id) }));

  /** It may have been written before a reload, or on another device. */
  const ownAmong = (listings: readonly LfgListing[]) =>
    listings.find(({ playerId }) => playerId === sessionPlayerId()) ?? null;

  const addInvitation = ({ fromName, lobbyCode }: LobbyInvitation) =>
    set(({ invitations }) => {
      const isAsked = invitations.some((invitation) => invitation.lobbyCode === lobbyCode);
      return isAsked ? {} : { invitations: [...invitations, { fromName, lobbyCode }] };
    });

  return {
    listings: [],
    myListing: null,
    onlineCount: 0,
    isConnected: false,
    status: 'connecting',
    chatError: null,
    invitations: [],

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
          'lfg:listings'(all) {
            const listings = all.filter(({ expiresAt }) => expiresAt > serviceNow());
            set({ listings, myListing: ownAmong(listings) });
          },
          'lfg:new'(listing) {
            dropListing(listing.id);
            set(({ listings, myListing }) => ({
              listings: [...listings, listing],
              myListing: ownAmong([listing]) ?? myListing,
            }));
          },
          'lfg:removed'(id) {
            dropListing(id);
            if (get().myListing?.id === id) set({ myListing: null });
          },
          'lfg:error'(refusal) {
            const chatError = refusalText(refusal);
            if (chatError) set({ chatError });
          },
          'lfg:chat:muted': (mute) => set({ chatError: muteText(mute?.until) }),
          'lfg:online_count': (onlineCount) => set({ onlineCount }),
          'lfg:invite_to'(invitation) {
            // Into a lobby, or by the code of a room to a table that goes on.
            if (invitation.targetPlayerId === sessionPlayerId()) addInvitation(invitation);
          },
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
      // Whoever sits down at a table would find them when they come back, long after those lobbies are empty.
      set({ isConnected: false, status: 'offline', invitations: [] });
    },

    async createListing(message, mode, characters) {
      const request = { message, mode, characters: [...characters] };
      const answer = await askService('lfg:create', request, CreateListingAnswer, CREATE_LIMIT_MS);
      if (!answer) return { ok: false, error: 'No response from the server. Try again.' };
      if (answer.id) {
        set({ myListing: { id: answer.id }, chatError: null });
        return { ok: true };
      }
      const error = refusalText(answer);
      set({ chatError: error ?? null });
      return { ok: false, error };
    },

    removeListing() {
      const { myListing } = get();
      if (!myListing) return;
      getSocket().emit('lfg:remove', myListing.id);
      set({ myListing: null });
    },

    invitePlayer(listingId, lobbyCode) {
      const socket = getSocket();
      // Kept for later, the other would be called to a table that is long empty.
      if (socket.connected) socket.emit('lfg:invite', { listingId, lobbyCode });
      return socket.connected;
    },

    inviteFriend(targetPlayerId, lobbyCode) {
      const socket = getSocket();
      if (socket.connected) socket.emit('friend:invite', { targetPlayerId, lobbyCode });
      return socket.connected;
    },

    settleInvitation: (lobbyCode) =>
      set(({ invitations }) => ({
        invitations: invitations.filter((invitation) => invitation.lobbyCode !== lobbyCode),
      })),

    clearChatError: () => set({ chatError: null }),
  };
});
