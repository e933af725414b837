/*
 * Checks which page numbers `pageList` returns and where 'gap' replaces the skipped ones.
 */
import { expect, test } from 'vitest';
import { pageList } from './page-list';

// A current page beyond the total gives the end of the list, and zero pages still give page 1.
test.each([
  { current: 3, total: 7, pages: [1, 2, 3, 4, 5, 6, 7] },
  { current: 1, total: 8, pages: [1, 2, 3, 4, 5, 'gap', 8] },
  { current: 1, total: 10, pages: [1, 2, 3, 4, 5, 'gap', 10] },
  { current: 6, total: 10, pages: [1, 'gap', 4, 5, 6, 7, 8, 9, 10] },
  { current: 99, total: 10, pages: [1, 'gap', 6, 7, 8, 9, 10] },
  { current: 1, total: 0, pages: [1] },
])('on page $current of $total the list is $pages', ({ current, total, pages }) => {
  expect(pageList(current, total)).toEqual(pages);
});
