/*
 * Answers signed-in members with the rulebook of a game type, spelled as the keys of RULEBOOKS
 * are, such as MTG, and with 404 for anything else.
 */
import type { RulesDocument } from '#shared/api/rules';
import { ownValue } from '#shared/lib/records';
import { sessions } from '../../accounts/sessions';
import type { Ground } from '../../core/family';
import { Refusal } from '../../core/refusal';
import { RULEBOOKS } from './rulebooks';

export function rules({ http, use }: Ground) {
  http.get('/api/rules/:gameType', use(sessions).member, (c) => {
    const rulebook = ownValue(RULEBOOKS, c.req.param('gameType'));
    if (!rulebook) throw new Refusal(404, 'There is no rulebook of this game.');
    return c.json<RulesDocument>(rulebook);
  });
}
