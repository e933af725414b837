/*
 * Checks that the table has one row for each pair of theme and letter, in the expected order, and
 * that an unknown pair gives null.
 */
import { expect, test } from 'vitest';
import { SCREEN_LAYOUT_LETTERS, SCREEN_THEME_IDS } from './screen-choices';
import { findScreenLayout, SCREEN_LAYOUTS } from './screen-layouts';

test('every theme has a layout for each letter, the shared ones last', () => {
  const pairs = SCREEN_THEME_IDS.flatMap((theme) =>
    SCREEN_LAYOUT_LETTERS.map((letter) => `${theme} ${letter}`),
  );
  const rows = SCREEN_LAYOUTS.map(({ theme, layout }) => `${theme} ${layout}`);
  // Sorting both sides ignores the order but still reveals missing and repeated rows.
  expect(rows.toSorted()).toEqual(pairs.toSorted());
  // Six themes with three layouts of their own make 18 rows, so index 17 is the last of those and
  // 18 the first shared one.
  expect(rows.slice(17, 20)).toEqual(['tavern C', 'neon D', 'neon E']);
  expect(findScreenLayout('cork', 'B')?.name).toBe('Center events flyer');
  expect(findScreenLayout('cork', 'H')).toBeNull();
});
