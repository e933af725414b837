import { foldText } from './search-text';
import { sortedBy } from './sorting';

/** The options whose value holds the query, those that begin with it first. An empty query keeps all as they are. */
export function filterOptionsByQuery<T extends { value: string }>(options: readonly T[], query: string): T[] {
  const wanted = foldText(query.trim());
  if (wanted === '') return [...options];
  const matches = options
    .map((option) => ({ option, text: foldText(option.value) }))
    .filter(({ text }) => text.includes(wanted));
  return sortedBy(
    matches,
    (a, b) => Number(b.text.startsWith(wanted)) - Number(a.text.startsWith(wanted)),
    (a, b) => (a.text < b.text ? -1 : Number(a.text > b.text)),
  ).map(({ option }) => option);
}
