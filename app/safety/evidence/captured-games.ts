import { storedJson } from '#modules/kit/device/stored-value';
import type { DesktopBridge } from '#shared/bridge/protocol';
import { map, readOr, text } from '#shared/lib/reading';
import { sessionPlayerId } from '../../core/session/session';

/** As many as the desktop keeps captures of. */
const MOST_GAMES = 300;

/** Whose matches were captured here, by the games' ids. */
const capturedGames = storedJson(
  'device',
  'qlmr.captured-games',
  (found): Record<string, string> => readOr(map(text), found, {}),
);

export function noteCapturedGame(gameId: string): void {
  const playerId = sessionPlayerId();
  if (playerId === null) return;
  const { [gameId]: _, ...others } = capturedGames.read();
  const games = Object.entries({ ...others, [gameId]: playerId });
  capturedGames.write(Object.fromEntries(games.slice(-MOST_GAMES)));
}

/** Whether `deleteOwnCaptures` would leave some. */
export function othersHaveCaptures(): boolean {
  return Object.values(capturedGames.read()).some((owner) => owner !== sessionPlayerId());
}

/**
 * Deletes the player's captures. Those of others who play at this computer stay: a report may wait for them, and only
 * their own account could hand them in.
 */
export async function deleteOwnCaptures(capture: DesktopBridge['capture']): Promise<void> {
  const playerId = sessionPlayerId();
  const games = Object.entries(capturedGames.read());
  const others = games.filter(([, owner]) => owner !== playerId);
  if (others.length === 0) await capture.deleteAll();
  else for (const [gameId, owner] of games) if (owner === playerId) await capture.deleteGame(gameId);
  capturedGames.write(Object.fromEntries(others));
}
