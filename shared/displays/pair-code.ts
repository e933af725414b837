import { MINUTE_MS } from '#shared/lib/dates';
import { textOf } from '#shared/lib/texts';

/** Without letters and digits that look alike from a distance, such as O and 0. */
export const PAIR_CODE_ALPHABET = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789';
export const PAIR_CODE_LENGTH = 6;
/** How long a code is valid. */
export const PAIR_CODE_TTL_MS = 10 * MINUTE_MS;

/** The code without spaces and dashes, in upper case; null if it can't be a code. */
export function normalizePairCode(text: unknown, alphabet: unknown = PAIR_CODE_ALPHABET): string | null {
  if (typeof text !== 'string') return null;
  const code = text.toUpperCase().replace(/[\s-]/g, '');
  const letters = typeof alphabet === 'string' ? alphabet : PAIR_CODE_ALPHABET;
  const isCode = code.length === PAIR_CODE_LENGTH && [...code].every((letter) => letters.includes(letter));
  return isCode ? code : null;
}

/** Formats "ABCDEF" as "ABC-DEF". */
export function formatPairCode(code: string): string {
  const letters = textOf(code);
  return `${letters.slice(0, 3)}-${letters.slice(3)}`;
}
