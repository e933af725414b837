/** Whatever came as JSON. */
export type Json = ReturnType<typeof JSON.parse>;
export type Fields = Record<string, Json>;

export interface Ask {
  /** The player's id, '' for nobody. */
  who: string;
  /** What stands in the path for each `:name`. */
  path: Record<string, string>;
  fields: Fields;
}

/**
 * By "METHOD /path field optional?". The fields are those of the body, or of a GET's query. `GET!` goes out without the
 * player's token, `GET?` with or without it.
 */
export type Calls = Record<string, (ask: Ask) => unknown>;

/** What is wrong with what was sent, '' when nothing is. */
export function faultOf(agreed: string, sent: unknown): string {
  const names = agreed.split(' ').filter(Boolean);
  const required = names.filter((name) => !name.endsWith('?'));
  if (sent === undefined && required.length === 0) return '';
  if (names.length === 0 || typeof sent !== 'object' || sent === null) return `has ${JSON.stringify(sent)}`;
  const more = Object.keys(sent).filter((name) => !names.includes(name) && !names.includes(`${name}?`));
  const less = required.filter((name) => !(name in sent));
  return [...more.map((name) => `has "${name}"`), ...less.map((name) => `lacks "${name}"`)].join(', ');
}
