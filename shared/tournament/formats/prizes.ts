/*
 * Turns text with one prize per line into numbered rows, and rows back into such text. Both
 * directions keep at most 16 rows and cut labels to the same limit.
 */
import { numberOr, ordinalText } from '#shared/lib/numbers';
import { recordsIn } from '#shared/lib/records';
import { cutText, textOf } from '#shared/lib/texts';

export const MAX_PRIZE_ROWS = 16;
export const MAX_PRIZE_LABEL_LENGTH = 120;

export interface PrizeRow {
  place: number;
  label: string;
}

/** Reads prizes from lines such as "1st: Booster box". */
export function parsePrizeString(text: string | null | undefined): PrizeRow[] {
  const lines = textOf(text)
    .split('\n')
    .map((line) => line.trim())
    .filter((line) => line !== '');
  return lines.slice(0, MAX_PRIZE_ROWS).map((line, index) => {
    const colon = line.indexOf(':');
    const head = colon < 0 ? line : line.slice(0, colon);
    // Without a colon this takes the whole line. With nothing after the colon, as in "1st:", the
    // label becomes "1st".
    const label = line.slice(colon + 1).trim() || head;
    const place = /\d+/.exec(head)?.[0];
    // A prize without a number gets its position: "Playmat" on the third line is for place 3.
    return { place: place ? Number(place) : index + 1, label: cutText(label, MAX_PRIZE_LABEL_LENGTH) };
  });
}

export function formatPrizeList(rows: readonly PrizeRow[]): string {
  return recordsIn(rows)
    .slice(0, MAX_PRIZE_ROWS)
    .map(({ place, label }, index) => {
      const text = cutText(textOf(label), MAX_PRIZE_LABEL_LENGTH);
      return `${ordinalText(numberOr(place, index + 1))} place: ${text}`;
    })
    .join('\n');
}
