import type { PlayerRecord } from '#shared/api/players';
import type { Ground } from '../core/family';
import { players } from '../players/players';
import { rootNamespace } from './root-namespace';

/** Who is around: players who are connected, and some of the made-up ones. */
export function presence({ use }: Ground) {
  const { cast, all } = use(players);
  const { io } = use(rootNamespace);
  const alwaysAround = [cast.otto, cast.pim, cast.thistle];

  const isOnline = (player: PlayerRecord) =>
    alwaysAround.includes(player) || io.sockets.adapter.rooms.has(player.id);

  return { isOnline, onlineCount: () => all().filter(isOnline).length };
}
