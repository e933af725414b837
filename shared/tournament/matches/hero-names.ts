import { ownValue, recordOf } from '#shared/lib/records';
import { capitalize, textOf } from '#shared/lib/texts';

/** Steps of a match that show heroes as pictures. */
const ART_CONTEXTS: ReadonlySet<unknown> = new Set(['ban', 'pick', 'banRoll', 'rosterPicker']);

export function heroDisplay(context: unknown): 'art' | 'name' {
  return ART_CONTEXTS.has(context) ? 'art' : 'name';
}

/** The name from the table, or one made from the slug: "the-barbarian" becomes "The Barbarian". */
export function heroDisplayName(slug: unknown, names?: Readonly<Record<string, string>> | null): string {
  if (typeof slug !== 'string' || slug === '') return '';
  const name = textOf(ownValue(recordOf(names), slug));
  if (name.trim() !== '') return name;
  const words = slug.split(/[-_\s]+/).filter((word) => word !== '');
  return words.map(capitalize).join(' ');
}
