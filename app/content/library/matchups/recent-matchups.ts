import { storedJson } from '#modules/kit/device/stored-value';
import type { Matchup } from './popular-matchups';

export const RECENT_MATCHUPS_MAX = 8;

const isMatchup = (value: unknown): value is Matchup =>
  Array.isArray(value) && value.length === 2 && value.every((slug) => typeof slug === 'string');

/** The slugs of each pair are sorted, so that swapping the sides doesn't make another pair. */
const stored = storedJson<readonly Matchup[]>('player', 'qv-recent-matchups', (found) =>
  Array.isArray(found) && found.every(isMatchup) ? found : [],
);

export const readRecentMatchups = stored.read;

/** Adds the pair at the start of the list. */
export function recordRecentMatchup(slugA: string, slugB: string): void {
  const pair: Matchup = slugA < slugB ? [slugA, slugB] : [slugB, slugA];
  const others = readRecentMatchups().filter(([a, b]) => a !== pair[0] || b !== pair[1]);
  stored.write([pair, ...others].slice(0, RECENT_MATCHUPS_MAX));
}
