import { SECOND_MS } from '#shared/lib/dates';

/** A change of one value, such as a player's life total. */
export interface ScoreChange {
  playerId: string;
  /** The value that the client sent. */
  given: number;
  /** The total before this change. */
  before: number;
  /** By how much this change moved the total. */
  step: number;
  at: number;
}

/** For a second after each click a client counts on from its own value and ignores updates from the service. */
const COUNTS_ON_MS = 1.5 * SECOND_MS;

/** How long after a change the other player may still send a value based on the old one. */
const CROSSING_MS = SECOND_MS;

/** The same when the connection was interrupted: until the service notices that, the client's commands arrive late. */
const LATE_MS = 20 * SECOND_MS;

/**
 * The new total when a client sends `given`. If that is one step from a value that the client may have shown, the step
 * is applied to the newest total, so that simultaneous changes add up. Returns null when `given` may be based on an
 * outdated total and isn't a single step.
 */
export function scoreAfter(
  changes: readonly ScoreChange[],
  newest: number,
  { playerId, given, at }: Pick<ScoreChange, 'playerId' | 'given' | 'at'>,
): number | null {
  const isStep = (difference: number) => Math.abs(difference) === 1;
  const own = changes.findLast((change) => change.playerId === playerId);
  if (own && at - own.at < COUNTS_ON_MS) {
    // The client may just have begun to show the newest total again. Players usually keep counting in one direction.
    const steps = [given - own.given, given - newest].filter(isStep);
    const step = steps.includes(own.step) ? own.step : steps[0];
    if (step) return newest + step;
  }

  const replacedWithin = (ms: number) =>
    changes
      .filter((change) => change.playerId !== playerId && at - change.at < ms)
      .map(({ before }) => before);
  const recent = replacedWithin(CROSSING_MS);
  for (const replaced of [recent, replacedWithin(LATE_MS)]) {
    const steps = [newest, ...replaced].map((shown) => given - shown).filter(isStep);
    // The step can be ambiguous: 38 is one down from 39 and one up from 37. Prefer the direction of the other player's
    // change, as both usually count the same way.
    const others = Math.sign(newest - (replaced[0] ?? newest));
    const step = steps.includes(others) ? others : steps[0];
    if (step) return newest + step;
  }
  return recent.length > 0 ? null : given;
}
