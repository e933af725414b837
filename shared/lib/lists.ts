/** The list, or an empty one when something else stands in its place. */
export function listOf<T>(value: readonly T[] | null | undefined): readonly T[] {
  return Array.isArray(value) ? value : [];
}

/** The distinct items of both lists: the first list's order, then what the second adds. */
export function unionLists<T>(a: readonly T[], b: readonly T[]): T[] {
  return [...new Set([...a, ...b])];
}

/** What the first list holds and the second doesn't. */
export function differenceLists<T>(a: readonly T[], b: readonly T[]): T[] {
  const removed = new Set(b);
  return a.filter((item) => !removed.has(item));
}

/** The list without the value or, when it holds none, with the value at its end. */
export function toggleInList<T>(list: readonly T[], value: T): T[] {
  return list.includes(value) ? list.filter((other) => other !== value) : [...list, value];
}

/** The items under their keys. Keys stand in the order in which they first occur, items in their own. */
export function groupBy<T, K>(items: readonly T[], keyOf: (item: T) => K): Map<K, T[]> {
  const groups = new Map<K, T[]>();
  for (const item of items) {
    const key = keyOf(item);
    const group = groups.get(key);
    if (group) group.push(item);
    else groups.set(key, [item]);
  }
  return groups;
}

/** The index some steps further through a list that goes round; 0 for an empty list. */
export function wrapIndex(index: number, length: number, step: number): number {
  return length > 0 ? (((index + step) % length) + length) % length : 0;
}

/** The distinct numbers, smallest first. */
export function sortedUnique(values: readonly number[]): number[] {
  return [...new Set(values)].sort((a, b) => a - b);
}

/** The list in pieces of this length; the last one may be shorter. */
export function chunksOf<T>(items: readonly T[], length: number): T[][] {
  const count = Math.ceil(items.length / length);
  return Array.from({ length: count }, (_, index) => items.slice(index * length, (index + 1) * length));
}

/** The most of them whose places rise, in their order: none but the others were moved. */
export function longestRise<Item extends { place: number }>(items: readonly Item[]): Item[] {
  /** The ends of the best rises of each length so far, each with the rise that leads to it. */
  const ends: { item: Item; previous: (typeof ends)[number] | undefined }[] = [];
  for (const item of items) {
    let [low, high] = [0, ends.length];
    while (low < high) {
      const middle = (low + high) >> 1;
      if ((ends[middle]?.item.place ?? 0) < item.place) low = middle + 1;
      else high = middle;
    }
    ends[low] = { item, previous: ends[low - 1] };
  }
  const rise: Item[] = [];
  for (let end = ends.at(-1); end; end = end.previous) rise.push(end.item);
  return rise.reverse();
}

/** An entry drawn by chance, if there is any. */
export function drawFrom<T>(list: readonly T[]): T | undefined {
  return list[Math.floor(Math.random() * list.length)];
}

/** The same entries in an order drawn by chance. `random` answers from 0 up to 1, without reaching it. */
export function shuffled<T>(list: readonly T[], random: () => number = Math.random): T[] {
  const drawn = [...list];
  for (let last = drawn.length - 1; last > 0; last -= 1) {
    const other = Math.floor(random() * (last + 1));
    [drawn[last], drawn[other]] = [drawn[other] as T, drawn[last] as T];
  }
  return drawn;
}
