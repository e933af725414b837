import { isSafeRoomCode, type LiveGame } from '#shared/api/live-game';

/** The route of the match, or null for a room code that may not become part of one. */
export function gamePath({ roomCode }: LiveGame): string | null {
  return isSafeRoomCode(roomCode) ? `/game/${roomCode}` : null;
}
