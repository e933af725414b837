import { expect, test } from 'vitest';
import { pctOf, wholePctOf } from './measures';

test('halves are rounded upward, also where a division falls just short of them', () => {
  expect([pctOf(23, 80), wholePctOf(23, 40), wholePctOf(57, 200)]).toEqual([28.8, 58, 29]);
  expect([pctOf(1, 0), pctOf(undefined, 5), wholePctOf(0, 0)]).toEqual([0, 0, 0]);
});
