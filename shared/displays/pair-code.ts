import { MINUTE_MS } from '#shared/lib/dates';
import { textOf } from '#shared/lib/texts';

/** Without the letters and digits that are mistaken for each other on a TV across the room. */
export const PAIR_CODE_ALPHABET = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789';
export const PAIR_CODE_LENGTH = 6;
/** How long a TV's code can be used. */
export const PAIR_CODE_TTL_MS = 10 * MINUTE_MS;

/** The code as the service knows it, however it was typed; null for what can't be one. */
export function normalizePairCode(text: unknown, alphabet: unknown = PAIR_CODE_ALPHABET): string | null {
  if (typeof text !== 'string') return null;
  const code = text.toUpperCase().replace(/[\s-]/g, '');
  const letters = typeof alphabet === 'string' ? alphabet : PAIR_CODE_ALPHABET;
  const isCode = code.length === PAIR_CODE_LENGTH && [...code].every((letter) => letters.includes(letter));
  return isCode ? code : null;
}

/** "ABCDEF" as "ABC-DEF". */
export function formatPairCode(code: string): string {
  const letters = textOf(code);
  return `${letters.slice(0, 3)}-${letters.slice(3)}`;
}
