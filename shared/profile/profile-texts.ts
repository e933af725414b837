import { cutText } from '#shared/lib/texts';

/** Maximum lengths. Longer taglines and locations are truncated instead of refused. */
export const DISPLAY_NAME_MAX = 100;
export const BIO_MAX = 300;
export const TAGLINE_MAX = 120;
export const LOCATION_MAX = 80;

/** White space and invisible characters, some of which could hide or reverse the text around them. */
// biome-ignore lint/suspicious/noControlCharactersInRegex: it finds control characters to replace them.
const BLANKS = /[\s\u0000-\u001F\u007F\u00AD\u200B-\u200F\u202A-\u202E\u2060\u2066-\u2069\uFEFF]+/g;

/** The text on a single line, or null if nothing visible remains. */
export function cleanProfileText(value: unknown): string | null {
  return typeof value === 'string' ? value.replace(BLANKS, ' ').trim() || null : null;
}

export function cleanTagline(value: unknown): string | null {
  return cutText(cleanProfileText(value) ?? '', TAGLINE_MAX) || null;
}

export function cleanLocation(value: unknown): string | null {
  return cutText(cleanProfileText(value) ?? '', LOCATION_MAX) || null;
}
