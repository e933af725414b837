import { SECOND_MS } from '#shared/lib/dates';

/** Of one total, as a player's life. */
export interface ScoreChange {
  playerId: string;
  /** What the player sent. */
  given: number;
  /** What the total was until then. */
  before: number;
  at: number;
}

/** A page goes on counting from its own number for a second after each step, whatever the service has told it. */
const COUNTS_ON_MS = 1.5 * SECOND_MS;

/** How long after a change the other player may still send a number from before it. */
const CROSSING_MS = SECOND_MS;

/** The same for a line that failed, until the service gives it up. */
const LATE_MS = 20 * SECOND_MS;

/**
 * What a total comes to that both players may change, and of which they send the new number. Where that is a step from
 * a number that their page showed, it is a step from the newest one. Null when it was worked out from a number that
 * may have been changed meanwhile.
 */
export function scoreAfter(
  changes: readonly ScoreChange[],
  newest: number,
  { playerId, given, at }: Pick<ScoreChange, 'playerId' | 'given' | 'at'>,
): number | null {
  const own = changes.findLast((change) => change.playerId === playerId);
  if (own && at - own.at < COUNTS_ON_MS && Math.abs(given - own.given) === 1)
    return newest + given - own.given;

  const replacedWithin = (ms: number) =>
    changes
      .filter((change) => change.playerId !== playerId && at - change.at < ms)
      .map(({ before }) => before);
  const recent = replacedWithin(CROSSING_MS);
  for (const replaced of [recent, replacedWithin(LATE_MS)]) {
    const steps = [newest, ...replaced].map((shown) => given - shown).filter((step) => Math.abs(step) === 1);
    // 38 is a step down from 39 and one up from 37: both players mostly count the same way.
    const others = Math.sign(newest - (replaced[0] ?? newest));
    const step = steps.includes(others) ? others : steps[0];
    if (step) return newest + step;
  }
  return recent.length > 0 ? null : given;
}
