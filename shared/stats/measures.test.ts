/*
 * Compares the percentage helpers with integer formulas for every part of every whole up to 400,
 * and checks that missing or zero values give 0.
 */
import { expect, test } from 'vitest';
import { exactPctOf, pctOf, wholePctOf } from './measures';

test('percentages are rounded correctly in spite of floating point errors', () => {
  const wrong: string[] = [];
  for (let whole = 1; whole <= 400; whole += 1) {
    for (let part = 0; part <= whole; part += 1) {
      const cut = Math.floor(exactPctOf(part, whole));
      // The expected values divide only once, after adding half a unit for rounding: 1 of 16 gives
      // floor(2016 / 32) / 10 = 6.3.
      const isRight =
        cut === Math.floor((100 * part) / whole) &&
        pctOf(part, whole) === Math.floor((2000 * part + whole) / (2 * whole)) / 10 &&
        wholePctOf(part, whole) === Math.floor((200 * part + whole) / (2 * whole));
      if (!isRight) wrong.push(`${part} of ${whole}`);
    }
  }
  expect(wrong).toEqual([]);
  expect([pctOf(1, 0), pctOf(undefined, 5), wholePctOf(0, 0)]).toEqual([0, 0, 0]);
});
