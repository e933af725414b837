/*
 * Counts the rendered rows and the rows that placeholders stand for, which together must make up
 * the whole list.
 */
import { expect, test } from 'vitest';
import { render } from '../../testing/render';
import { LongList } from './long-list';

test('of hundreds of rows only the first are rendered, with placeholders for the others', () => {
  const items = Array.from({ length: 405 }, (_, index) => index);
  const { host } = render(
    <LongList items={items} rowHeight="5rem">
      {(item) => <p key={item}>{item}</p>}
    </LongList>,
  );
  const rows = host.querySelectorAll('p').length;
  expect(rows).toBeLessThan(50);
  // A placeholder's height looks like `calc(20 * 5rem)`, so its first number is the count of its
  // rows. The last chunk of 405 has only 5.
  const kept = [...host.querySelectorAll('div')].map(({ style }) => Number(/\d+/.exec(style.height)?.[0]));
  expect(kept.reduce((sum, one) => sum + one, rows)).toBe(405);
});
