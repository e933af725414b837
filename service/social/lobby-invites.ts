import { LfgCommands } from '#shared/api/looking-for-group';
import type { PlayerRecord } from '#shared/api/players';
import { MINUTE_MS } from '#shared/lib/dates';
import { attemptLimit } from '../core/attempt-limit';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { lobbies } from '../play/lobbies';
import { isFull } from '../play/lobby-book';
import { players } from '../players/players';
import { rootNamespace } from '../realtime/root-namespace';
import { gameRooms } from '../rooms/game-rooms';
import { friends } from './friends';
import { lookingForGroup } from './looking-for-group';

/** Invitations to a lobby or a table, for friends and for players in the group finder. */
export function lobbyInvites({ use }: Ground) {
  const { find } = use(players);
  const { areFriends } = use(friends);
  const { authorOf, isListening } = use(lookingForGroup);
  const { lobbyOf } = use(lobbies);
  const { find: findRoom } = use(gameRooms);
  const { handle, io } = use(rootNamespace);
  const { now } = use(clock);
  /**
   * Every invitation opens a dialog for the other player. So a friend can be invited three times a minute, a stranger
   * only every ten minutes.
   */
  const fromFriends = attemptLimit(now, { most: 3, withinMs: MINUTE_MS });
  const fromStrangers = attemptLimit(now, { most: 1, withinMs: 10 * MINUTE_MS });

  /**
   * True if the player is in the lobby or at the table with this code. Tables of tournaments don't count, as nobody can
   * be invited there.
   */
  function isAt(player: PlayerRecord, code: string): boolean {
    const room = findRoom(code);
    const isPlaying = room?.playerIds.includes(player.id) && room.staffIds.length === 0;
    return isPlaying || lobbyOf(player)?.code === code;
  }

  /** Invitations that the guest missed: guest → host → lobby code. */
  const unheard = new Map<PlayerRecord, Map<PlayerRecord, string>>();

  function call(guest: PlayerRecord, { displayName: fromName }: PlayerRecord, lobbyCode: string): void {
    io.to(guest.id).emit('lfg:invite_to', { targetPlayerId: guest.id, fromName, lobbyCode });
  }

  function callAgain(guest: PlayerRecord): void {
    for (const [host, code] of unheard.get(guest) ?? []) {
      const lobby = lobbyOf(host);
      if (lobby?.code === code && !isFull(lobby)) call(guest, host, code);
    }
    unheard.delete(guest);
  }

  handle(LfgCommands, ({ data: { player } }) => {
    function invite(guest: PlayerRecord, lobbyCode: string): void {
      if (guest === player || !isAt(player, lobbyCode)) return;
      const limit = areFriends(player, guest) ? fromFriends : fromStrangers;
      if (!limit.admits(`${player.id} to ${guest.id}`)) return;
      call(guest, player, lobbyCode);
      if (!isListening(guest)) unheard.set(guest, new Map(unheard.get(guest)).set(player, lobbyCode));
    }

    return {
      'lfg:subscribe': () => callAgain(player),
      'friend:invite'({ targetPlayerId, lobbyCode }) {
        const friend = find(targetPlayerId);
        if (friend && areFriends(player, friend)) invite(friend, lobbyCode);
      },
      'lfg:invite'({ listingId, lobbyCode }) {
        const author = authorOf(listingId);
        if (author) invite(author, lobbyCode);
      },
    };
  });
}
