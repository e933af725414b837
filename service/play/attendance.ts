import type { PlayerRecord } from '#shared/api/players';
import { MINUTE_MS } from '#shared/lib/dates';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { type RootConnection, rootNamespace } from '../realtime/root-namespace';
import { lobbies } from './lobbies';
import { type Lobby, memberOf } from './lobby-book';

/** How long a seat is kept for a player none of whose windows shows the lobby or its draft. */
const SEAT_KEPT_MS = 2 * MINUTE_MS;

/** Marks members as away when their connection is lost, and frees the seats of those who don't return in time. */
export function attendance({ use }: Ground) {
  const time = use(clock);
  const { io } = use(rootNamespace);
  const { book, leave, tellAll } = use(lobbies);
  /** Connection → the lobby or draft that its window shows. */
  const shown = new Map<RootConnection, Lobby>();
  /** Player id → the function that cancels the timer for their seat. */
  const stopWaiting = new Map<string, () => void>();

  /** Being connected isn't enough: one of the player's windows must show the lobby. */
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
    /** Starts the timer for a player who has been given a seat but hasn't opened the lobby yet. */
    expect,
    arrive(connection: RootConnection): void {
      const { player } = connection.data;
      const lobby = book.of(player);
      if (lobby) shown.set(connection, lobby);
      stopWaiting.get(player.id)?.();
      setAway(player, false);
    },
    /** The window has left the lobby. The player gives up the seat when no other window shows it. */
    depart(connection: RootConnection): void {
      const { player } = connection.data;
      shown.delete(connection);
      if (!isThere(player)) leave(player);
    },
  };
}
