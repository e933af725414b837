import type { PlayerRecord } from '#shared/api/players';
import { MINUTE_MS } from '#shared/lib/dates';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { type RootConnection, rootNamespace } from '../realtime/root-namespace';
import { lobbies } from './lobbies';
import { type Lobby, memberOf } from './lobby-book';

/** How long a seat is kept for somebody who isn't in the lobby, nor in its draft. */
const SEAT_KEPT_MS = 2 * MINUTE_MS;

/** Tells who is away, and frees the seats of those who don't come, or don't come back. */
export function attendance({ use }: Ground) {
  const time = use(clock);
  const { io } = use(rootNamespace);
  const { book, leave, tellAll } = use(lobbies);
  /** The lobby that each window shows, or whose draft. */
  const shown = new Map<RootConnection, Lobby>();
  /** By the player's id. */
  const stopWaiting = new Map<string, () => void>();

  /** Who has the application open elsewhere isn't there. */
  function isThere(player: PlayerRecord): boolean {
    const lobby = book.of(player);
    return [...shown].some(([{ data }, open]) => data.player === player && open === lobby);
  }

  function expect(player: PlayerRecord): void {
    stopWaiting.get(player.id)?.();
    stopWaiting.set(
      player.id,
      time.after(SEAT_KEPT_MS, () => leave(player)),
    );
  }

  function setAway(player: PlayerRecord, isAway: boolean): void {
    const lobby = book.of(player);
    const member = lobby && memberOf(lobby, player);
    if (!member || Boolean(member.isAway) === isAway) return;
    member.isAway = isAway;
    tellAll(lobby);
  }

  io.on('connection', (connection) => {
    const { player } = connection.data;
    connection.on('disconnect', () => {
      if (!shown.delete(connection) || isThere(player)) return;
      setAway(player, true);
      expect(player);
    });
  });

  return {
    /** Has given the player a seat, and waits for them. */
    expect,
    arrive(connection: RootConnection): void {
      const { player } = connection.data;
      const lobby = book.of(player);
      if (lobby) shown.set(connection, lobby);
      stopWaiting.get(player.id)?.();
      setAway(player, false);
    },
    /** A window has gone elsewhere. The player's seat goes with the last that shows their lobby. */
    depart(connection: RootConnection): void {
      const { player } = connection.data;
      shown.delete(connection);
      if (!isThere(player)) leave(player);
    },
  };
}
