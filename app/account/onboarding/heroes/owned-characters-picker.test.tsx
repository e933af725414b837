/*
 * Runs the picker inside a parent with real state and compares the header of one set and the
 * status line after each click.
 */
import { act, useState } from 'react';
import { expect, test } from 'vitest';
import { render } from '../../../core/testing/render';
import { OwnedCharactersPicker } from './owned-characters-picker';

/**
 * The picker leaves the selection to its parent, so without this state a click would change
 * nothing on the page.
 */
function Collection() {
  const [owned, setOwned] = useState<ReadonlySet<string>>(new Set());
  return <OwnedCharactersPicker owned={owned} onChange={setOwned} />;
}

test('clicking on the header of a set selects all its heroes, or none if all are selected', () => {
  const { host } = render(<Collection />);
  const buttons = [...host.querySelectorAll('button')];
  const hero = buttons.find(({ title }) => title === 'Santa');
  const header = buttons.find(({ textContent }) => textContent === 'Santa & Krampus(0/2)');
  // The clicks build on each other: the hero alone gives 1/2, the header completes the set to 2/2,
  // and the header again clears it to 0/2.
  const outcomes = [hero, header, header].map((button) => {
    act(() => button?.click());
    return [header?.textContent, host.querySelector('[role="status"]')?.textContent];
  });
  expect(outcomes).toEqual([
    ['–Santa & Krampus(1/2)', '1 character selected'],
    ['✓Santa & Krampus(2/2)', '2 characters selected'],
    ['Santa & Krampus(0/2)', ''],
  ]);
});
