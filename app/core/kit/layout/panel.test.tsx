/*
 * Renders panels to check their header and how they react to the keyboard and to clicks.
 */
import { act } from 'react';
import { expect, test, vi } from 'vitest';
import { pressKey } from '../../testing/controls';
import { render } from '../../testing/render';
import { Panel } from './panel';

// Undefined means that there is no step element and the bar takes its place. The empty step comes
// with a title, because without any header content the bar would be missing too.
test.each([
  [{ step: 3 }, '03'],
  [{ step: 0 }, '00'],
  [{ step: 123 }, '123'],
  [{ step: 'A' }, 'A'],
  [{ step: '', title: 'Decks' }, undefined],
])('a panel with %j shows the step %s', (props, step) => {
  const { host } = render(<Panel {...props} />);
  expect(host.querySelector('.qlmr-panel__step')?.textContent).toBe(step);
  expect(host.querySelector('.qlmr-panel__bar') !== null).toBe(step === undefined);
});

test('a panel without title and step has no header', () => {
  expect(render(<Panel step="">Decks</Panel>).host.querySelector('header')).toBeNull();
});

test("a clickable panel works by keyboard, and doesn't react to the keys of controls in it", () => {
  const onClick = vi.fn();
  const { host } = render(
    <Panel onClick={onClick}>
      <input />
    </Panel>,
  );
  const panel = host.querySelector<HTMLElement>('[role="button"]');
  panel?.focus();
  pressKey('Enter');
  act(() => panel?.click());
  // The key now starts at the input and bubbles up to the panel, which has to ignore it.
  host.querySelector('input')?.focus();
  expect(pressKey(' ')).toBe(true);
  // One call comes from Enter and one from the click.
  expect(onClick).toHaveBeenCalledTimes(2);
});
