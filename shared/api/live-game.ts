import { MINUTE_MS } from '#shared/lib/dates';
import { isSafeId } from '#shared/lib/ids';
import { flag, id, list, number, orNull, type Read, record, text } from '#shared/lib/reading';

/** How long a player who left a running match can return before forfeiting it. */
export const LIVE_GAME_RECONNECT_MS = 180_000;
export const LIVE_GAME_RECONNECT_MINUTES = LIVE_GAME_RECONNECT_MS / MINUTE_MS;

/** Room codes are inserted into routes and URLs, so any other code is rejected. */
export function isSafeRoomCode(value: unknown): value is string {
  return isSafeId(value);
}

/** A running match of the signed-in player. */
export const LiveGame = record({
  roomCode: id,
  /** "" if the service doesn't send it. */
  gameType: text,
  isStarted: flag,
  /** Display names. */
  opponents: list(text),
  /** Whether the player is currently connected to the room. */
  connected: flag,
  /** When the match will be forfeited, in milliseconds since the epoch; null if no countdown is running. */
  reconnectExpiresAt: orNull(number),
});
export type LiveGame = Read<typeof LiveGame>;

/** GET `/api/me/live-game` */
export const LiveGameAnswer = record({ game: orNull(LiveGame) });
export type LiveGameAnswer = Read<typeof LiveGameAnswer>;
