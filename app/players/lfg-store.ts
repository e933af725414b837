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

/** Players would press the button again after this time. */
const CREATE_LIMIT_MS = 10 * SECOND_MS;

export interface LobbyInvitation {
  fromName: string;
  lobbyCode: string;
}

interface LfgState {
  /** In the order in which they arrived. */
  listings: readonly LfgListing[];
  /** The player's own listing. After `removeListing`, it stays in `listings` until the service confirms. */
  myListing: Pick<LfgListing, 'id'> | null;
  /** The number of connected players. */
  onlineCount: number;
  /** Whether the store is subscribed to the board. See `status` for the state of the connection. */
  isConnected: boolean;
  status: 'connecting' | 'live' | 'offline';
  /** The text of the last refusal. */
  chatError: string | null;
  /** Invitations to lobbies of other players that the player hasn't answered yet, oldest first. */
  invitations: readonly LobbyInvitation[];
}

/** `error` is undefined if the service gave no reason. */
type CreateListingResult = { ok: true } | { ok: false; error: string | undefined };

interface LfgStore extends LfgState {
  /** Subscribes to the board. The player may not be loaded yet. */
  connect(playerId?: string, displayName?: string): void;
  disconnect(): void;
  createListing(message: string, mode: LfgMode, characters: readonly string[]): Promise<CreateListingResult>;
  /** Removes the player's own listing from the board. */
  removeListing(): void;
  /** Invites the author of a listing to the player's lobby. Returns false if there is no connection. */
  invitePlayer(listingId: string, lobbyCode: string): boolean;
  /** Invites a friend. Returns false if there is no connection. */
  inviteFriend(targetPlayerId: string, lobbyCode: string): boolean;
  /** Removes an invitation that the player has accepted or declined. */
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

/** The board where players look for others to play with. */
export const useLfgStore = createPlayerStore<LfgStore>((set, get) => {
  let stopListening = () => {};

  const dropListing = (id: string) =>
    set(({ listings }) => ({ listings: listings.filter((listing) => listing.id !== id) }));

  /** The player's own listing may come from before a reload or from another device. */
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
            // The code can be that of a lobby, or of the room of a running match.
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
      // Don't send this later: after a reconnect, another player may be signed in.
      if (socket.connected) socket.emit('lfg:unsubscribe');
      // Remove the invitations: when the player returns from a match, the lobbies may be gone.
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
      // Don't send this later: after a reconnect, the lobby may be gone.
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
