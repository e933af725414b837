import { groupDigits } from './numbers';

/** The value when it is text, else "". */
export function textOf(value: unknown): string {
  return typeof value === 'string' ? value : '';
}

export function pluralWord(count: number, singular: string, plural: string): string {
  return count === 1 ? singular : plural;
}

/** "1 player", "1,020 players" */
export function countText(count: number, singular: string, plural = `${singular}s`): string {
  return `${groupDigits(count)} ${pluralWord(count, singular, plural)}`;
}

/** Any value as a template would write it; "" for what is not there or can't be written. */
export function writtenText(value: unknown): string {
  try {
    return String(value ?? '');
  } catch {
    return '';
  }
}

export function capitalize(text: string): string {
  return text.slice(0, 1).toUpperCase() + text.slice(1);
}

/** A key as words that can be read, for where it has no name: "best_of_5" is "Best of 5". */
export function wordsOfKey(key: unknown): string {
  return capitalize(writtenText(key).replace(/[_-]+/g, ' ').trim());
}

/** The text up to a length, without half a character at its end. */
export function cutText(text: string, max: number): string {
  return text.slice(0, max).replace(/[\uD800-\uDBFF]$/, '');
}

/** The beginning of a longer text, with the sign that there is more. */
export function excerpt(text: string, max: number): string {
  return text.length > max ? `${cutText(text, max)}…` : text;
}

/** By its first letter, so that an hour would be "a hour". */
export const withArticle = (noun: string) => `${/^[aeiou]/i.test(noun) ? 'an' : 'a'} ${noun}`;

/** What somebody wrote on, or anew, while a text was being sent. */
export function writtenSince(sent: string, now: string): string {
  return now.startsWith(sent) ? now.slice(sent.length).trimStart() : now;
}
