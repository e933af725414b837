/*
 * Filters accepted and rejected samples through the guard; the one with a trailing line break must
 * fail, too.
 */
import { expect, test } from 'vitest';
import { isHexColor } from './hex-color';

test('only colours with six digits are valid', () => {
  const values = ['#00B8CC', '#00b8cc', '#FFF', '00B8CC', '#00B8CC80', '#00B8CC\n', null];
  expect(values.filter(isHexColor)).toEqual(['#00B8CC', '#00b8cc']);
});
