import { numberOr } from '#shared/lib/numbers';
import { isRecord, type UnknownRecord } from '#shared/lib/records';

/** Card data comes from outside, so neither its texts nor its lists are read to any length. */
export const CARD_TEXT_MAX = 4000;
export const CARD_LIST_MAX = 24;

/** The text as it stands, cut; "" for anything else. */
export function cutCardText(value: unknown): string {
  return typeof value === 'string' ? value.slice(0, CARD_TEXT_MAX) : '';
}

/** A number or a text of the card as trimmed text; "" for anything else. */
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
