import { filledText, id, oneOf, type Read, read, record } from '#shared/lib/reading';
import { useToastStore } from '../core/toasts/toast-store';
import { useLfgStore } from './lfg-store';

/** A friend, or the author of a listing by that listing's id, whom the player calls into a lobby. */
const LobbyGuest = record({ kind: oneOf(['friend', 'listing']), id, name: filledText });
export type LobbyGuest = Read<typeof LobbyGuest>;

const Journey = record({ guest: LobbyGuest });

/** Where to go without a lobby: whoever was to be invited is, once it is there. */
export const wayToNewLobby = (guest: LobbyGuest) =>
  ['/lobbies?tab=create', { state: { guest } satisfies Read<typeof Journey> }] as const;

export function guestOfNewLobby(state: unknown): LobbyGuest | null {
  const { success, output } = read(Journey, state);
  return success ? output.guest : null;
}

export function inviteGuest({ kind, id, name }: LobbyGuest, lobbyCode: string): void {
  const { inviteFriend, invitePlayer } = useLfgStore.getState();
  const isSent = kind === 'friend' ? inviteFriend(id, lobbyCode) : invitePlayer(id, lobbyCode);
  useToastStore
    .getState()
    .push(
      isSent
        ? { title: `Invite sent to ${name}`, tone: 'success' }
        : { title: 'You are offline. Try again in a moment.', tone: 'error' },
    );
}
