import { groupDigits } from './numbers';

/** The value if it is a string, otherwise "". */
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

/** The value as a template string would write it; "" for null, undefined and values that can't be converted. */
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

/** Makes a key readable where it has no label: "best_of_5" becomes "Best of 5". */
export function wordsOfKey(key: unknown): string {
  return capitalize(writtenText(key).replace(/[_-]+/g, ' ').trim());
}

/** Cuts text to a length without splitting a surrogate pair. */
export function cutText(text: string, max: number): string {
  return text.slice(0, max).replace(/[\uD800-\uDBFF]$/, '');
}

/** Cuts text to a length and appends "…" if anything was cut. */
export function excerpt(text: string, max: number): string {
  return text.length > max ? `${cutText(text, max)}…` : text;
}

/** Decides by the first letter only, so "hour" would get "a". */
export const withArticle = (noun: string) => `${/^[aeiou]/i.test(noun) ? 'an' : 'a'} ${noun}`;

/** The text typed into a field while `sent` was on its way to the service. */
export function writtenSince(sent: string, now: string): string {
  return now.startsWith(sent) ? now.slice(sent.length).trimStart() : now;
}
