import { isOneOf } from '#shared/lib/records';
import { ONLINE_GAME_TYPES } from '../games/game-lists';

export type CodexGame = (typeof ONLINE_GAME_TYPES)[number];

export function isCodexGame(value: unknown): value is CodexGame {
  return isOneOf(ONLINE_GAME_TYPES, value);
}
