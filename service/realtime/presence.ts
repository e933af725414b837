/*
 * Tells who is online and when players were last seen. Open connections are looked up at the
 * moment of asking, while the time of a disconnect is noted in a map by player id.
 */
import type { PlayerRecord } from '#shared/api/players';
import { MINUTE_MS } from '#shared/lib/dates';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { players } from '../players/players';
import { rootNamespace } from './root-namespace';

/** Which players are online: all who are connected, and some sample players. */
export function presence({ use }: Ground) {
  const { now } = use(clock);
  const { cast, all } = use(players);
  const { io, isConnected } = use(rootNamespace);
  // These sample players count as online without a connection.
  const alwaysAround = [cast.otto, cast.pim, cast.thistle, cast.wren, cast.fern];
  const minutesAgo = (minutes: number) => new Date(now().getTime() - minutes * MINUTE_MS);
  // The times are worked out once at the start, so they stay fixed as the clock moves on.
  const lastSeen = new Map([
    [cast.saffron.id, minutesAgo(300)],
    [cast.basil.id, minutesAgo(14)],
  ]);

  io.on('connection', (socket) => {
    // With several windows open, closing one sets the time although the player is still online
    // through another; the last one closed leaves the final time.
    const { playerId } = socket.data;
    socket.on('disconnect', () => lastSeen.set(playerId, now()));
  });

  const isOnline = (player: PlayerRecord) => alwaysAround.includes(player) || isConnected(player);

  return {
    isOnline,
    // Counted anew at each call, so there is no counter to keep in step with connections.
    onlineCount: () => all().filter(isOnline).length,
    /** An ISO date-time, or null for players who were never online. */
    lastSeenAt: ({ id }: PlayerRecord) => lastSeen.get(id)?.toISOString() ?? null,
  };
}
