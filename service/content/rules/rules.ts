/*
 * Serves one rulebook per game to signed-in members, and lets other families replace one while the
 * service runs. The route and publish share one map, so a published rulebook is in the next
 * answer.
 */
import type { RulesDocument } from '#shared/api/rules';
import type { GameType } from '#shared/games/game-types';
import { sessions } from '../../accounts/sessions';
import type { Ground } from '../../core/family';
import { Refusal } from '../../core/refusal';
import { RULEBOOKS } from './rulebooks';

export function rules({ http, use }: Ground) {
  const rulebooks = new Map<string, RulesDocument>(Object.entries(RULEBOOKS));

  http.get('/api/rules/:gameType', use(sessions).member, (c) => {
    // A map finds nothing for names such as "constructor", which a plain object would inherit.
    const rulebook = rulebooks.get(c.req.param('gameType'));
    if (!rulebook) throw new Refusal(404, 'There is no rulebook of this game.');
    return c.json(rulebook);
  });

  return {
    /** Sets or replaces the rulebook of the game. */
    publish(gameType: GameType, rulebook: RulesDocument): void {
      rulebooks.set(gameType, rulebook);
    },
  };
}
