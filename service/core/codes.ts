import { randomInt } from 'node:crypto';

/** A code of these letters that isn't taken yet. */
export function freeCode(letters: string, length: number, isTaken: (code: string) => boolean): string {
  const code = Array.from({ length }, () => letters[randomInt(letters.length)]).join('');
  return isTaken(code) ? freeCode(letters, length, isTaken) : code;
}
