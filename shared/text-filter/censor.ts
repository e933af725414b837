import { ownValue } from '#shared/lib/records';
import { isEverydayTalk } from './everyday-words';
import { PROFANITY_SUFFIX_OVERRIDES, PROFANITY_SUFFIXES, PROFANITY_WORDS } from './profanity-words';

/** Characters that show nothing and can hide between the letters of a word. */
const INVISIBLE_CHARS =
  /[\u034f\u180b-\u180e\ufe00-\ufe0f\u00ad\u061c\u115f\u1160\u200b-\u200f\u202a-\u202e\u2060-\u2064\u2066-\u2069\u3164\ufeff\uffa0]/g;

/** Each letter with the characters that pass for it; the other letters stand only for themselves. */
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

/** Doubled letters go together: side by side, they could share a long run of them in too many ways to try. */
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

/** At least three asterisks, so that a mask is recognised as one. */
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
