/*
 * Derives the size of the elimination stage and the number of Swiss rounds from a format and the
 * number of entrants. A fixed value in the format takes precedence over a computed one, and
 * unusable input leads to a default or to null.
 */
import { finiteOrNull, numberOr, roundTo } from '#shared/lib/numbers';
import { isRecord, recordOf } from '#shared/lib/records';
import type { FormatConfigV2 } from './format-config';

const CUT_SIZES = [4, 8, 16, 32, 64] as const;
const LARGEST_CUT = 64;
const SMALLEST_SHARE_CUT = 2;

type CutFormat = Pick<FormatConfigV2, 'topCut'>;
type RoundsFormat = Pick<FormatConfigV2, 'swissRounds' | 'teamSize'>;

/** The number of places in the elimination stage; null when the format has none. */
export function resolveCutSize(config: CutFormat | null | undefined, players: number): number | null {
  const { topCut } = recordOf(config);
  if (!isRecord(topCut)) return null;
  const size = finiteOrNull(topCut.size);
  if (size !== null) return CUT_SIZES.find((cut) => cut >= size) ?? LARGEST_CUT;
  const percent = finiteOrNull(topCut.percent);
  if (percent === null) return null;

  // Rounding can decide the cut: 50% of 7 is 3.5, which has to count as 4 for the loop to get from
  // 2 to 4.
  const share = roundTo((percent / 100) * numberOr(players, 0));
  let cut = SMALLEST_SHARE_CUT;
  while (cut < LARGEST_CUT && cut * 2 <= share) cut *= 2;
  return cut;
}

/** Rows of [most entrants, number of rounds]. */
const ROUNDS_BY_ENTRANTS = [
  [8, 3],
  [32, 4],
  [64, 5],
  [128, 6],
] as const;

export function recommendedSwissRounds(entrants: number): number {
  // No row matches more than 128 entrants, which leaves 7 rounds.
  return ROUNDS_BY_ENTRANTS.find(([most]) => numberOr(entrants, 0) <= most)?.[1] ?? 7;
}

export function resolveSwissRounds(config: RoundsFormat | null | undefined, entrants: number): number {
  const { swissRounds, teamSize } = recordOf(config);
  if (typeof swissRounds === 'number') return swissRounds;
  if (teamSize === 2) return numberOr(entrants, 0) > 32 ? 5 : 4;
  return recommendedSwissRounds(entrants);
}
