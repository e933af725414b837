import { ownValue } from '#shared/lib/records';
import { TABLE } from './catalog';

/** What style sheets know a game by, as in `--game-dice-throne`; "" for those that have no colour of their own. */
export function gameStyleSlug(game: unknown): string {
  if (game === 'OTHER') return '';
  return /^var\(--game-(.+)\)$/.exec(ownValue(TABLE, game)?.brandVar ?? '')?.[1] ?? '';
}
