/*
 * Gives the codex its game type and the matching guard.
 */
import { isOnlineGameParam, type ONLINE_GAME_TYPES } from '../games/game-lists';

export type CodexGame = (typeof ONLINE_GAME_TYPES)[number];

export const isCodexGame: (value: unknown) => value is CodexGame = isOnlineGameParam;
