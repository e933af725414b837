/** Pseudo-random numbers that are the same at every start, so that the sample data doesn't change. */
export interface Chance {
  /** A whole number from `from` to `to`, both included. */
  number(from: number, to: number): number;
  one<T extends readonly unknown[]>(of: T): T[number];
  /** Two different entries of a list of three or more. */
  two<T extends readonly unknown[]>(of: T): [T[number], T[number]];
  /** True in one of `times` cases. */
  onceIn(times: number): boolean;
}

export function chanceOf(seed: string): Chance {
  let state = [...seed].reduce((hash, char) => Math.imul(hash ^ char.charCodeAt(0), 16777619), 2166136261);

  function next(): number {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), state | 1);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  }

  const number = (from: number, to: number) => from + Math.floor(next() * (to - from + 1));
  return {
    number,
    two(of) {
      const first = number(0, of.length - 1);
      return [of[first], of[(first + number(1, of.length - 1)) % of.length]];
    },
    one: (of) => of[number(0, of.length - 1)],
    onceIn: (times) => number(1, times) === 1,
  };
}
