/*
 * Adds up a player's games per archetype and turns the sums into whole percentages, sorted by
 * games and then by name. Heroes without a known archetype don't count towards the total, so the
 * shares cover only the games that could be assigned.
 */
import { ownValue } from '#shared/lib/records';
import { alphabetical, mostFirst, sortedBy } from '#shared/lib/sorting';
import { sumOf, wholePctOf } from './measures';

export interface ArchetypeShare {
  archetype: string;
  games: number;
  pct: number;
}

/** The share of a player's games with each archetype. The percentages add up to 100. */
export function archetypeShares(
  heroStats: readonly { slug: string; gamesPlayed: number }[],
  archetypeBySlug: Readonly<Record<string, string>>,
): ArchetypeShare[] {
  const gamesByArchetype = new Map<string, number>();
  for (const { slug, gamesPlayed } of heroStats) {
    const archetype = ownValue(archetypeBySlug, slug);
    if (archetype && gamesPlayed > 0) {
      gamesByArchetype.set(archetype, (gamesByArchetype.get(archetype) ?? 0) + gamesPlayed);
    }
  }
  const total = sumOf(gamesByArchetype.values());
  const shares = sortedBy(
    [...gamesByArchetype].map(([archetype, games]) => ({ archetype, games, pct: wholePctOf(games, total) })),
    mostFirst('games'),
    alphabetical('archetype'),
  );
  // Rounding can make the sum miss 100, as with 33 + 33 + 33, so the first row takes the
  // difference. It is undefined if no games were counted.
  const [largest] = shares;
  if (largest) largest.pct += 100 - sumOf(shares.map(({ pct }) => pct));
  return shares;
}
