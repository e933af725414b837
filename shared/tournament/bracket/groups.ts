import { listOf } from '#shared/lib/lists';
import { numberOr } from '#shared/lib/numbers';

/** One pairing of a round. Without `p2` the player sits the round out. */
export interface Pairing<T> {
  p1: T;
  p2: T | null;
}

/** Distributes players, best first, over groups of similar strength: from the first group to the last and back. */
export function dealGroups<T>(items: readonly T[], groupSize: number): T[][] {
  const dealt = listOf(items);
  const size = numberOr(groupSize, 0);
  const count = size >= 1 ? Math.max(1, Math.ceil(dealt.length / size)) : 1;
  const groups: T[][] = Array.from({ length: count }, () => []);
  dealt.forEach((item, index) => {
    const step = index % count;
    const isWayBack = Math.floor(index / count) % 2 === 1;
    groups[isWayBack ? count - 1 - step : step]?.push(item);
  });
  return groups;
}

/** All rounds of a group in which everybody plays everybody else once. */
export function roundRobinRounds<T>(players: readonly T[]): Pairing<T>[][] {
  const seated: readonly (T | null)[] = listOf(players);
  if (seated.length < 2) return [];
  const [fixed = null, ...others] = seated.length % 2 === 0 ? seated : [...seated, null];
  return others.map((_, round) => {
    // The circle method: the first player stays, all others move on by one place each round.
    const turned = others.map((_, place) => others.at(place - round) ?? null);
    const circle = [fixed, ...turned];
    return circle
      .slice(0, circle.length / 2)
      .flatMap((a, place) => pairingOf(a, circle.at(-1 - place) ?? null));
  });
}

function pairingOf<T>(a: T | null, b: T | null): Pairing<T>[] {
  if (a !== null) return [{ p1: a, p2: b }];
  return b !== null ? [{ p1: b, p2: null }] : [];
}
