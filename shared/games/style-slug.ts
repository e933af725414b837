import { ownValue } from '#shared/lib/records';
import { TABLE } from './catalog';

/** The game's name in CSS variables, such as `--game-dice-throne`, or "" if it has no colour. */
export function gameStyleSlug(game: unknown): string {
  if (game === 'OTHER') return '';
  return /^var\(--game-(.+)\)$/.exec(ownValue(TABLE, game)?.brandVar ?? '')?.[1] ?? '';
}
