import { longestRise, unionLists } from './lists';
import { isRecord } from './records';

/** Compares two values by their JSON. */
export function isSame(a: unknown, b: unknown): boolean {
  return JSON.stringify(a) === JSON.stringify(b);
}

/** The fields of `mine` that differ from `before`. Sending only these leaves alone what others have changed since. */
export function changedFields<T extends object>(mine: T, before: { readonly [Name in keyof T]?: unknown }) {
  const was = new Map(Object.entries(before));
  const changed = Object.entries(mine).filter(([name, value]) => !isSame(value, was.get(name)));
  return Object.fromEntries(changed) as Partial<T>;
}

/** Whether any field of the draft differs from the state it was started from. */
export function hasChanged<T extends object>(before: T, draft: T): boolean {
  return Object.keys(changedFields(before, draft)).length > 0;
}

/**
 * Applies to `newest` what changed between `before` and `mine`: field by field in records, entry by entry in lists. If
 * both sides changed the same value, `mine` wins.
 */
export function mergeChanges<T>(before: T, mine: T, newest: T): T {
  return merged(before, mine, newest) as T;
}

function merged(before: unknown, mine: unknown, newest: unknown): unknown {
  if (isSame(mine, before)) return newest;
  if (Array.isArray(mine) && Array.isArray(newest)) {
    return mergeLists(Array.isArray(before) ? before : [], mine, newest);
  }
  if (!isRecord(mine) || !isRecord(newest)) return mine;
  const was = isRecord(before) ? before : {};
  const names = unionLists(Object.keys(newest), Object.keys(mine));
  return Object.fromEntries(names.map((name) => [name, merged(was[name], mine[name], newest[name])]));
}

type NameOf<Entry> = (entry: Entry) => string | number;

/** Entries with an id are matched by it, others by their whole content. */
const usualName = (entry: unknown) =>
  isRecord(entry) && typeof entry.id === 'string' ? entry.id : JSON.stringify(entry);

/**
 * Like `mergeChanges`, for lists. An entry removed on either side is gone. Entries that `mine` neither added nor moved
 * keep the order of `newest`.
 */
export function mergeLists<Entry>(
  before: readonly Entry[],
  mine: readonly Entry[],
  newest: readonly Entry[],
  nameOf: NameOf<Entry> = usualName,
): Entry[] {
  const [was, own, others] = [byName(before, nameOf), byName(mine, nameOf), byName(newest, nameOf)];
  const places = new Map([...was.keys()].map((name, place) => [name, place]));
  const kept = [...own.keys()].flatMap((name) => {
    const place = places.get(name);
    return place === undefined ? [] : { name, place };
  });
  const unmoved = new Set(longestRise(kept).map(({ name }) => name));
  const names = [...others.keys()].filter((name) => !was.has(name) || unmoved.has(name));
  const first = names.findIndex((name) => own.has(name));
  let place = first < 0 ? names.length : first;
  for (const name of own.keys()) {
    if (was.has(name) && !others.has(name)) continue;
    if (!names.includes(name)) names.splice(place, 0, name);
    place = names.indexOf(name) + 1;
  }
  return names.map((name) => merged(was.get(name), own.get(name), others.get(name)) as Entry);
}

/** Counts repeated names, because a list may contain the same entry twice. */
function byName<Entry>(list: readonly Entry[], nameOf: NameOf<Entry>): Map<string, Entry> {
  const counts = new Map<string, number>();
  const entries = list.map((entry) => {
    const name = String(nameOf(entry));
    const count = (counts.get(name) ?? 0) + 1;
    counts.set(name, count);
    return [`${count} ${name}`, entry] as const;
  });
  return new Map(entries);
}
