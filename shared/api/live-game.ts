import { MINUTE_MS } from '#shared/lib/dates';
import { isSafeId } from '#shared/lib/ids';

/** How long a player who left a running match may come back before forfeiting it. */
export const LIVE_GAME_RECONNECT_MS = 180_000;
export const LIVE_GAME_RECONNECT_MINUTES = LIVE_GAME_RECONNECT_MS / MINUTE_MS;

/** A running match of the signed-in player. */
export interface LiveGame {
  roomCode: string;
  /** "" when the service names none. */
  gameType: string;
  isStarted: boolean;
  /** Display names. */
  opponents: string[];
  /** Whether the player is at the table now. */
  connected: boolean;
  /** When the match is forfeited, in milliseconds since the epoch; null while nothing runs out. */
  reconnectExpiresAt: number | null;
}

/** GET `/api/me/live-game` */
export interface LiveGameAnswer {
  game: LiveGame | null;
}

/** Room codes become part of routes and addresses, so no other code is ever used. */
export function isSafeRoomCode(value: unknown): value is string {
  return isSafeId(value);
}
