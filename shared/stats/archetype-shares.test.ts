/*
 * Checks how games per hero become percentages per archetype, which games are left out and who
 * gets the rounding remainder.
 */
import { expect, test } from 'vitest';
import { archetypeShares } from './archetype-shares';

test('the percentages always add up to 100', () => {
  const archetypes = { monk: 'Buh Bye', thor: 'Full Board', ninja: 'Slow Burn' };
  const played = ['thor', 'ninja', 'monk', 'stranger'].map((slug) => ({ slug, gamesPlayed: 1 }));
  // `stranger` has no archetype, so the total is 3. Three times 33 is 99, and the first row gets
  // the missing point.
  expect(archetypeShares(played, archetypes)).toEqual([
    { archetype: 'Buh Bye', games: 1, pct: 34 },
    { archetype: 'Full Board', games: 1, pct: 33 },
    { archetype: 'Slow Burn', games: 1, pct: 33 },
  ]);
  expect(archetypeShares([{ slug: 'monk', gamesPlayed: 0 }], archetypes)).toEqual([]);
});
