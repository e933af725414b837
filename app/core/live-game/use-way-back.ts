import { useLocation } from 'react-router';
import { isSafeRoomCode, type LiveGame } from '#shared/api/live-game';

/**
 * The route of the running match. Null if the player is already there, or if the room code could lead to another route.
 */
export function useWayBack(live: LiveGame | null): string | null {
  const { pathname } = useLocation();
  if (!live || !isSafeRoomCode(live.roomCode)) return null;
  const path = `/game/${live.roomCode}`;
  return pathname === path ? null : path;
}
