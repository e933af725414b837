/*
 * Checks, with a counter that ends at page 2, that a button at its end ignores presses without
 * being natively disabled.
 */
import { act, useState } from 'react';
import { expect, test } from 'vitest';
import { render } from '../../testing/render';
import { TurnButton } from './turn-button';

function Pages() {
  const [page, setPage] = useState(1);
  return (
    <TurnButton isAtEnd={page === 2} onTurn={() => setPage(page + 1)}>
      {page}
    </TurnButton>
  );
}

test('at the end the button does nothing but keeps the focus', () => {
  const { host } = render(<Pages />);
  const button = host.querySelector('button');
  // The first press leads to page 2 and so sets `isAtEnd`; the second would show 3 if it still
  // counted.
  for (let press = 0; press < 2; press++) act(() => button?.click());
  expect(button?.textContent).toBe('2');
  expect(button?.disabled).toBe(false);
  expect(button?.getAttribute('aria-disabled')).toBe('true');
});
