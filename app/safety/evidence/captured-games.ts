import { storedJson } from '#modules/kit/device/stored-value';
import type { DesktopBridge } from '#shared/bridge/protocol';
import { map, readOr, text } from '#shared/lib/reading';
import { sessionPlayerId } from '../../core/session/session';

/** The desktop application keeps captures of this many games. */
const MOST_GAMES = 300;

/** Game id → id of the player during whose session it was captured. */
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

/** Whether there are captures of other players, which `deleteOwnCaptures` doesn't delete. */
export function othersHaveCaptures(): boolean {
  return Object.values(capturedGames.read()).some((owner) => owner !== sessionPlayerId());
}

/**
 * Deletes the player's captures. Those of other players on this computer are kept: a report may need them as evidence,
 * and only their own account can upload them.
 */
export async function deleteOwnCaptures(capture: DesktopBridge['capture']): Promise<void> {
  const playerId = sessionPlayerId();
  const games = Object.entries(capturedGames.read());
  const others = games.filter(([, owner]) => owner !== playerId);
  if (others.length === 0) await capture.deleteAll();
  else for (const [gameId, owner] of games) if (owner === playerId) await capture.deleteGame(gameId);
  capturedGames.write(Object.fromEntries(others));
}
