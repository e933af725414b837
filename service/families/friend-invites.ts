import { LfgCommands } from '#shared/api/looking-for-group';
import type { PlayerRecord } from '#shared/api/players';
import type { Ground } from '../core/family';
import { lobbies } from '../play/lobbies';
import { players } from '../players/players';
import { rootNamespace } from '../realtime/root-namespace';
import { gameRooms } from '../rooms/game-rooms';
import { friends } from './friends';

/** Players call their friends into the lobby or to the table where they are. */
export function friendInvites({ use }: Ground) {
  const { find } = use(players);
  const { areFriends } = use(friends);
  const { book } = use(lobbies);
  const { find: findRoom } = use(gameRooms);
  const { handle, io } = use(rootNamespace);

  /** A table goes by the code of its lobby, unless a tournament has brought its players there. */
  function isAt(player: PlayerRecord, code: string): boolean {
    const room = findRoom(code);
    const isPlaying = room?.playerIds.includes(player.id) && room.staffIds.length === 0;
    return isPlaying || book.of(player)?.code === code;
  }

  handle(LfgCommands, ({ data: { player } }) => ({
    'friend:invite'({ targetPlayerId, lobbyCode }) {
      const friend = find(targetPlayerId);
      if (!friend || !areFriends(player, friend) || !isAt(player, lobbyCode)) return;
      io.to(friend.id).emit('lfg:invite_to', { targetPlayerId, fromName: player.displayName, lobbyCode });
    },
  }));
}
