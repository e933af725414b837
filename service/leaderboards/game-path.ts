import type { Context } from 'hono';
import { type GameType, isGameType } from '#shared/games/game-types';
import { Refusal } from '../core/refusal';

/** The game in the request's path; refuses unknown ones. */
export function gameOf(c: Context): GameType {
  const game = c.req.param('game');
  if (!isGameType(game)) throw new Refusal(404, 'There is no such game.');
  return game;
}
