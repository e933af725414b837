/** The distinct items of both lists: the first list's order, then what the second adds. */
export function unionLists<T>(a: readonly T[], b: readonly T[]): T[] {
  return [...new Set([...a, ...b])];
}

/** What the first list holds and the second doesn't. */
export function differenceLists<T>(a: readonly T[], b: readonly T[]): T[] {
  const removed = new Set(b);
  return a.filter((item) => !removed.has(item));
}
