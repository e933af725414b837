import { numberOr } from '#shared/lib/numbers';
import { isOneOf } from '#shared/lib/records';

interface Locked<T> {
  kind: 'locked';
  value: T;
}

interface Presets<V> {
  kind: 'presets';
  values: V;
}

/** Any whole number within the limits. */
interface Free {
  kind: 'free';
  min: number;
  max: number;
}

type NonEmpty<T> = readonly [T, ...T[]];

export type ChoiceConstraint<T> = Locked<T> | Presets<NonEmpty<T>>;
export type NumberConstraint = Locked<number> | Presets<readonly number[]> | Free;

export function locked<const T>(value: T): Locked<T> {
  return { kind: 'locked', value };
}

export function presets<const V extends readonly unknown[]>(values: V): Presets<V> {
  return { kind: 'presets', values };
}

export function free({ min, max }: { min: number; max: number }): Free {
  return { kind: 'free', min, max };
}

/** The given value if it is allowed, else the locked or the first allowed one. */
export function fitChoice<T>(constraint: ChoiceConstraint<T>, given: unknown): T {
  const allowed: NonEmpty<T> = constraint.kind === 'locked' ? [constraint.value] : constraint.values;
  return isOneOf(allowed, given) ? given : allowed[0];
}

/** The nearest allowed number. `fallback` is used if the given value isn't a number or not one of the presets. */
export function fitNumber(constraint: NumberConstraint, given: unknown, fallback: number): number {
  switch (constraint.kind) {
    case 'locked':
      return constraint.value;
    case 'presets':
      return isOneOf(constraint.values, given) ? given : fallback;
    case 'free': {
      const whole = Math.round(numberOr(given, fallback));
      return Math.min(Math.max(whole, constraint.min), constraint.max);
    }
  }
}
