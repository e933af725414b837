import { randomInt } from 'node:crypto';

/** A random code of these letters for which `isTaken` returns false. */
export function freeCode(letters: string, length: number, isTaken: (code: string) => boolean): string {
  const code = Array.from({ length }, () => letters[randomInt(letters.length)]).join('');
  return isTaken(code) ? freeCode(letters, length, isTaken) : code;
}
