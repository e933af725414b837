import { ownValue } from '#shared/lib/records';
import { PROFANITY_SUFFIX_OVERRIDES, PROFANITY_SUFFIXES, PROFANITY_WORDS } from './profanity-words';

/** Characters that show nothing and can hide between the letters of a word. */
export const INVISIBLE_CHARS =
  /[\u034f\u180b-\u180e\ufe00-\ufe0f\u00ad\u061c\u115f\u1160\u200b-\u200f\u202a-\u202e\u2060-\u2064\u2066-\u2069\u3164\ufeff\uffa0]/g;

/** Each letter with the characters that pass for it; the other letters stand only for themselves. */
export const LEET_CLASSES: Readonly<Record<string, string>> = {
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
 * Not where a number or the end of a short form meets a plain word: "5 hit points", "it's hit" and "you're tardy"
 * are everyday talk at a gaming table.
 */
const WORD_START = `(?<!\\w['’](?=[a-z]{1,2}\\b))\\b(?!\\d+${SEPARATOR}+[a-z]{2})`;

function wordPattern(word: string): string {
  const letters = [...word].map((letter) => `[${LEET_CLASSES[letter] ?? letter}]+`);
  const suffixes = ownValue(PROFANITY_SUFFIX_OVERRIDES, word) ?? PROFANITY_SUFFIXES;
  return `${letters.join(`${SEPARATOR}*`)}(?:${suffixes.join('|')})?`;
}

export const PROFANITY_PATTERN = new RegExp(
  `${WORD_START}(?:${PROFANITY_WORDS.map(wordPattern).join('|')})\\b`,
  'gi',
);

/** At least three asterisks, so that a mask is recognised as one. */
function mask(length: number): string {
  return '*'.repeat(Math.max(length, 3));
}

export function stripInvisibleChars(text: string): string {
  return text.normalize('NFKC').replace(INVISIBLE_CHARS, '');
}

export function containsProfanity(text: string): boolean {
  return text.search(PROFANITY_PATTERN) !== -1;
}

export function maskProfanity(text: string): string {
  return text.replace(PROFANITY_PATTERN, (match) => mask(match.replace(SEPARATORS, '').length));
}

/** The text as others may read it. Apart from what is masked it keeps its characters as they were written. */
export function censorText(text: string): string {
  const masked = maskProfanity(text);
  if (!containsProfanity(stripInvisibleChars(masked))) return masked;

  // What only shows after normalisation has no exact place in the text as written, so all around it goes too.
  return masked.replace(/\S+/g, (run) => {
    const normal = stripInvisibleChars(run);
    return containsProfanity(normal) ? mask(normal.length) : run;
  });
}
