/** The value if it is a list, otherwise an empty list. */
export function listOf<T>(value: readonly T[] | null | undefined): readonly T[] {
  return Array.isArray(value) ? value : [];
}

/** The distinct items of both lists, those of `a` first. */
export function unionLists<T>(a: readonly T[], b: readonly T[]): T[] {
  return [...new Set([...a, ...b])];
}

/** The items of `a` that `b` doesn't contain. */
export function differenceLists<T>(a: readonly T[], b: readonly T[]): T[] {
  const removed = new Set(b);
  return a.filter((item) => !removed.has(item));
}

/** Removes the value from the list, or appends it if it isn't there. */
export function toggleInList<T>(list: readonly T[], value: T): T[] {
  return list.includes(value) ? list.filter((other) => other !== value) : [...list, value];
}

/** Merges `changes` into the item with this id. */
export function updateItem<Item extends { id: string }>(
  items: readonly Item[],
  id: string,
  changes: Partial<Item> | null,
): Item[] {
  return items.map((item) => (item.id === id ? { ...item, ...changes } : item));
}

/** Groups items by key. Groups and their items keep the order of the list. */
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

/** The index `step` places further in a list that wraps around; 0 for an empty list. */
export function wrapIndex(index: number, length: number, step: number): number {
  return length > 0 ? (((index + step) % length) + length) % length : 0;
}

/** The distinct numbers in ascending order. */
export function sortedUnique(values: readonly number[]): number[] {
  return [...new Set(values)].sort((a, b) => a - b);
}

/** Splits a list into chunks of this length; the last one may be shorter. */
export function chunksOf<T>(items: readonly T[], length: number): T[][] {
  const count = Math.ceil(items.length / length);
  return Array.from({ length: count }, (_, index) => items.slice(index * length, (index + 1) * length));
}

/** The longest subsequence with ascending `place`: all other items have to be moved. */
export function longestRise<Item extends { place: number }>(items: readonly Item[]): Item[] {
  /** For each length, the last item of the best subsequence so far, linked to the item before it. */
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

/** A random item, or undefined if the list is empty. */
export function drawFrom<T>(list: readonly T[]): T | undefined {
  return list[Math.floor(Math.random() * list.length)];
}

/** A shuffled copy. `random` returns a number from 0 up to, but not including, 1. */
export function shuffled<T>(list: readonly T[], random: () => number = Math.random): T[] {
  const drawn = [...list];
  for (let last = drawn.length - 1; last > 0; last -= 1) {
    const other = Math.floor(random() * (last + 1));
    [drawn[last], drawn[other]] = [drawn[other] as T, drawn[last] as T];
  }
  return drawn;
}
