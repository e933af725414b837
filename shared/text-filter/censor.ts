import { ownValue } from '#shared/lib/records';
import { isEverydayTalk } from './everyday-words';
import { PROFANITY_SUFFIX_OVERRIDES, PROFANITY_SUFFIXES, PROFANITY_WORDS } from './profanity-words';

/** Invisible characters that could be inserted into a word to bypass the filter. */
const INVISIBLE_CHARS =
  /[\u034f\u180b-\u180e\ufe00-\ufe0f\u00ad\u061c\u115f\u1160\u200b-\u200f\u202a-\u202e\u2060-\u2064\u2066-\u2069\u3164\ufeff\uffa0]/g;

/** Letter → characters that can replace it. Other letters only match themselves. */
const LEET_CLASSES: Readonly<Record<string, string>> = {
  a: 'a@4*',
  b: 'b8',
  e: 'e3*',
  g: 'g9',
  i: 'i1!|*',
  l: 'l1|',
  o: 'o0*',
  s: 's$5',
  t: 't7',
  u: 'uv*@',
};

const SEPARATOR = '[\\s._-]';
const SEPARATORS = new RegExp(SEPARATOR, 'g');

/**
 * Treat repeated letters as one group: with a pattern for each, a long run of that letter would cause catastrophic
 * backtracking.
 */
const SAME_LETTERS = /(.)\1*/g;

function letterPattern(letters: string): string {
  const [letter = ''] = letters;
  const alike = `[${LEET_CLASSES[letter] ?? letter}]`;
  return letters.length === 1 ? `${alike}+` : `${alike}(?:${SEPARATOR}*${alike})+`;
}

function wordPattern(word: string): string {
  const letters = word.match(SAME_LETTERS) ?? [];
  const suffixes = ownValue(PROFANITY_SUFFIX_OVERRIDES, word) ?? PROFANITY_SUFFIXES;
  return `${letters.map(letterPattern).join(`${SEPARATOR}*`)}(?:${suffixes.join('|')})?`;
}

const PROFANITY_PATTERN = new RegExp(`\\b(?:${PROFANITY_WORDS.map(wordPattern).join('|')})\\b`, 'gi');

/** At least three asterisks, so that they are recognisable as a mask. */
function mask(length: number): string {
  return '*'.repeat(Math.max(length, 3));
}

export function stripInvisibleChars(text: string): string {
  return text.normalize('NFKC').replace(INVISIBLE_CHARS, '');
}

export function maskProfanity(text: string): string {
  return text.replace(PROFANITY_PATTERN, (found, start: number) =>
    isEverydayTalk(found, text.charAt(start - 1)) ? found : mask(found.replace(SEPARATORS, '').length),
  );
}

export function containsProfanity(text: string): boolean {
  return maskProfanity(text) !== text;
}

/** Masks profanity and keeps all other characters unchanged. */
export function censorText(text: string): string {
  const masked = maskProfanity(text);
  if (!containsProfanity(stripInvisibleChars(masked))) return masked;

  // The word only appears after normalisation, so its position in the original text is unknown: mask the whole run of
  // characters.
  return masked.replace(/\S+/g, (run) => {
    const normal = stripInvisibleChars(run);
    return containsProfanity(normal) ? mask(normal.length) : run;
  });
}
