/** The type of parsed JSON, which is `any`. */
export type Json = ReturnType<typeof JSON.parse>;
export type Fields = Record<string, Json>;

export interface Ask {
  /** Player id, or '' without a token. */
  who: string;
  /** Values of the `:name` parameters in the path. */
  path: Record<string, string>;
  fields: Fields;
}

/**
 * "METHOD /path field optional?" → handler. The fields are those of the body, or of the query for GET. `GET!` must be
 * sent without the player's token, `GET?` may be sent with or without it.
 */
export type Calls = Record<string, (ask: Ask) => unknown>;

/** Returns how the sent fields differ from the agreed ones; '' if they don't. */
export function faultOf(agreed: string, sent: unknown): string {
  const names = agreed.split(' ').filter(Boolean);
  const required = names.filter((name) => !name.endsWith('?'));
  if (sent === undefined && required.length === 0) return '';
  if (names.length === 0 || typeof sent !== 'object' || sent === null) return `has ${JSON.stringify(sent)}`;
  const more = Object.keys(sent).filter((name) => !names.includes(name) && !names.includes(`${name}?`));
  const less = required.filter((name) => !(name in sent));
  return [...more.map((name) => `has "${name}"`), ...less.map((name) => `lacks "${name}"`)].join(', ');
}
