import { compareCodeUnits, sortedBy } from './sorting';

const COMBINING_MARKS = /[\u0300-\u036f]/g;

/**
 * Lower-cases text and removes accents, so that "pokemon" finds "Pokémon". "NFKD" also turns signs such as "™" into
 * letters.
 */
export function foldText(text: string, form: 'NFKD' | 'NFD' = 'NFKD'): string {
  return text.normalize(form).replace(COMBINING_MARKS, '').toLowerCase();
}

/** Case-insensitive search. An empty query matches everything. */
export function matchesQuery(text: string, query: string): boolean {
  return text.toLowerCase().includes(query.trim().toLowerCase());
}

/** The items whose name contains the query, those that start with it first, because callers cut the list. */
export function findByName<T>(items: readonly T[], query: string, nameOf: (item: T) => string): T[] {
  const isBeginning = (item: T) => nameOf(item).toLowerCase().startsWith(query.trim().toLowerCase());
  return sortedBy(
    items.filter((item) => matchesQuery(nameOf(item), query)),
    (a, b) => Number(isBeginning(b)) - Number(isBeginning(a)),
  );
}

/**
 * The options whose value contains the query, those that start with it first. An empty query returns all of them
 * unchanged.
 */
export function filterOptionsByQuery<T extends { value: string }>(options: readonly T[], query: string): T[] {
  const wanted = foldText(query.trim(), 'NFD');
  if (wanted === '') return [...options];
  const matches = options
    .map((option) => ({ option, text: foldText(option.value, 'NFD') }))
    .filter(({ text }) => text.includes(wanted));
  return sortedBy(
    matches,
    (a, b) => Number(b.text.startsWith(wanted)) - Number(a.text.startsWith(wanted)),
    (a, b) => compareCodeUnits(a.text, b.text),
  ).map(({ option }) => option);
}
