import { numberOr } from '#shared/lib/numbers';
import { isRecord, type UnknownRecord } from '#shared/lib/records';

/** Limits for card data, which comes from external sources and could be arbitrarily long. */
export const CARD_TEXT_MAX = 4000;
export const CARD_LIST_MAX = 24;

/** The text, truncated to `CARD_TEXT_MAX`; "" for other types. */
export function cutCardText(value: unknown): string {
  return typeof value === 'string' ? value.slice(0, CARD_TEXT_MAX) : '';
}

/** A string or number as trimmed text; "" for other types. */
export function cardFieldText(value: unknown): string {
  return typeof value === 'string' ? cutCardText(value.trim()) : String(numberOr(value, ''));
}

export function cardTexts(value: unknown): string[] {
  if (!Array.isArray(value)) return [];
  return value
    .map(cardFieldText)
    .filter((text) => text !== '')
    .slice(0, CARD_LIST_MAX);
}

export function cardRecords(value: unknown): UnknownRecord[] {
  return Array.isArray(value) ? value.filter(isRecord).slice(0, CARD_LIST_MAX) : [];
}

/** How many pips to draw for a number of the card. */
export function pipCount(value: unknown, max: number): number {
  return Math.min(max, Math.max(0, Math.floor(numberOr(value, 0))));
}
