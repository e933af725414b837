/*
 * Checks that prizes typed as free text are parsed into places and labels, and that the written
 * form of a list can be parsed again.
 */
import { expect, test } from 'vitest';
import { formatPrizeList, parsePrizeString } from './prizes';

// Only the first colon separates place and label, so "Playmat: signed" stays whole. With nothing
// after the colon, "3rd" itself becomes the label.
test('prizes are read from lines in various notations', () => {
  const text = '1st: Booster box\n\n  2nd place : Playmat: signed \r\nTop 4 playmat\nDoor prize\n3rd:';
  expect(parsePrizeString(text)).toEqual([
    { place: 1, label: 'Booster box' },
    { place: 2, label: 'Playmat: signed' },
    { place: 4, label: 'Top 4 playmat' },
    { place: 4, label: 'Door prize' },
    { place: 3, label: '3rd' },
  ]);
});

// The emoji takes two UTF-16 units, so the text is 119 + 2 = 121 long; the emoji is dropped whole
// instead of leaving half of it.
test('the number and length of prizes are limited, without cutting a character in half', () => {
  const rows = parsePrizeString(
    Array(20)
      .fill(`1: ${'x'.repeat(119)}🎲`)
      .join('\n'),
  );
  expect(rows).toHaveLength(16);
  expect(rows[0]?.label).toBe('x'.repeat(119));
});

// Includes 11, 12, 13 and 111, which take "th" despite their last digit, next to 21 and 101, which
// take "st".
test('a written list of prizes can be read back', () => {
  const rows = [1, 2, 3, 4, 11, 12, 13, 21, 101, 111].map((place) => ({ place, label: 'Mat' }));
  const text = formatPrizeList(rows);
  expect(text.split('\n').map((line) => line.replace(' place: Mat', ''))).toEqual([
    '1st',
    '2nd',
    '3rd',
    '4th',
    '11th',
    '12th',
    '13th',
    '21st',
    '101st',
    '111th',
  ]);
  expect(parsePrizeString(text)).toEqual(rows);
});
