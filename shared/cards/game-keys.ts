import { ownValue } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';

/** The games with their own card layout. All others are "generic". */
export type CardGameKey =
  'pokemon' | 'mtg' | 'yugioh' | 'lorcana' | 'onepiece' | 'swu' | 'riftbound' | 'generic';

const GAME_KEYS: Readonly<Record<string, CardGameKey>> = {
  'pokemon-tcg': 'pokemon',
  pokemon: 'pokemon',
  mtg: 'mtg',
  'yu-gi-oh': 'yugioh',
  yugioh: 'yugioh',
  lorcana: 'lorcana',
  'one-piece-tcg': 'onepiece',
  onepiece: 'onepiece',
  'star-wars-unlimited': 'swu',
  swu: 'swu',
  riftbound: 'riftbound',
};

/** Accepts a `GameType` or the short name used by downloaded content. */
export function cardGameKey(game: unknown): CardGameKey {
  const name = textOf(game).toLowerCase().replaceAll('_', '-');
  return ownValue(GAME_KEYS, name) ?? 'generic';
}
