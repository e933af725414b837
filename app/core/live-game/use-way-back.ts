import { useLocation } from 'react-router';
import { isSafeRoomCode, type LiveGame } from '#shared/api/live-game';

/**
 * The route of the match; null at the table itself. A room code that may not become part of a route leads nowhere
 * either.
 */
export function useWayBack(live: LiveGame | null): string | null {
  const { pathname } = useLocation();
  if (!live || !isSafeRoomCode(live.roomCode)) return null;
  const path = `/game/${live.roomCode}`;
  return pathname === path ? null : path;
}
