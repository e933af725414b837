import { compareCodeUnits, sortedBy } from './sorting';

const COMBINING_MARKS = /[\u0300-\u036f]/g;

/**
 * Text in lower case and without accents, so "pokemon" finds "Pokémon". Signs such as "™" become letters unless the
 * form is "NFD".
 */
export function foldText(text: string, form: 'NFKD' | 'NFD' = 'NFKD'): string {
  return text.normalize(form).replace(COMBINING_MARKS, '').toLowerCase();
}

/** Whether the text holds what the user searches for, in any letter case. An empty query finds everything. */
export function matchesQuery(text: string, query: string): boolean {
  return text.toLowerCase().includes(query.trim().toLowerCase());
}

/** Those whose name holds the query, first those that begin with it: lists of what was found are cut. */
export function findByName<T>(items: readonly T[], query: string, nameOf: (item: T) => string): T[] {
  const isBeginning = (item: T) => nameOf(item).toLowerCase().startsWith(query.trim().toLowerCase());
  return sortedBy(
    items.filter((item) => matchesQuery(nameOf(item), query)),
    (a, b) => Number(isBeginning(b)) - Number(isBeginning(a)),
  );
}

/** The options whose value holds the query, those that begin with it first. An empty query keeps all as they are. */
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
