import { numberOr } from './numbers';

export type Order<T> = (a: T, b: T) => number;

/** Compares names by the rules of the user's language. */
export function compareNames(a: string, b: string): number {
  return a.localeCompare(b);
}

/** Compares ids and keys by code units, so that the order is the same on every machine. */
export function compareCodeUnits(a: string, b: string): number {
  return a < b ? -1 : Number(a > b);
}

/** A sorted copy. Each order is used where all those before it find two items equal. */
export function sortedBy<T>(items: readonly T[], ...orders: Order<T>[]): T[] {
  return items.toSorted((a, b) => {
    for (const order of orders) {
      const difference = order(a, b);
      if (difference !== 0) return difference;
    }
    return 0;
  });
}

/** Largest value of the field first. Anything that isn't a number counts as 0. */
export function mostFirst<K extends string>(field: K): Order<{ readonly [key in K]?: unknown }> {
  return (a, b) => numberOr(b[field], 0) - numberOr(a[field], 0);
}

export function alphabetical<K extends string>(field: K): Order<{ readonly [key in K]: string }> {
  return (a, b) => compareNames(a[field], b[field]);
}
