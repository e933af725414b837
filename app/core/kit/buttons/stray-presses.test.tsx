/*
 * Tests the window-wide guard that drops presses meant for another control. Table offers the hard
 * cases: a label with a counter, a checkbox inside a label, and a button that changes its label
 * and opens a dialog. The click helper sends mousedown before click, because the guard notes the
 * meant control on the first and compares it on the second.
 */
import { act, useState } from 'react';
import { expect, onTestFinished, test, vi } from 'vitest';
import { pressKey } from '../../testing/controls';
import { render } from '../../testing/render';
import { ConfirmDialog } from '../overlays/confirm-dialog';
import { ignoreStrayPresses } from './stray-presses';

const onAct = vi.fn();

/** Its button "Strike" deals damage, then opens a dialog and becomes "End". */
function Table() {
  const [isAsked, setAsked] = useState(false);
  const [dealt, setDealt] = useState(0);
  return (
    <>
      <button type="button" onClick={() => setDealt(dealt + 1)}>
        Dealt {dealt}
      </button>
      <button type="button" onClick={() => (isAsked ? onAct('end') : setAsked(true))}>
        {isAsked ? 'End' : 'Strike'}
      </button>
      <label>
        <input type="checkbox" /> Ready
      </label>
      {isAsked && <ConfirmDialog title="?" confirmLabel="Yes" onConfirm={onAct} onCancel={onAct} />}
    </>
  );
}

const element = (selector: string) => document.querySelector(selector) ?? document.body;
const button = (text: string) =>
  [...document.querySelectorAll('button')].find(({ textContent }) => textContent?.startsWith(text));

/** Clicks with the given click count: 2 is the second click of a double click. */
function click(target: Element | undefined, detail: number): void {
  for (const type of ['mousedown', 'mouseup', 'click']) {
    act(() => void target?.dispatchEvent(new MouseEvent(type, { detail, bubbles: true, cancelable: true })));
  }
}

test('repeated clicks only reach the control that was clicked first', () => {
  // Starts the guard now and registers its stop function. Otherwise its window listeners would
  // still act in the next test.
  onTestFinished(ignoreStrayPresses());
  render(<Table />);
  for (const count of [1, 2, 3]) click(button('Dealt'), count);
  expect(button('Dealt 3')).toBeDefined();
  // The label stands for its checkbox, so the click that is forwarded to it still matches.
  click(element('label'), 1);
  expect(element('input')).toHaveProperty('checked', true);

  click(button('Strike'), 1);
  // None of these match the press on Strike: the first is the same button with other words, the
  // rest are other elements.
  for (const second of [button('End'), button('Yes'), element('.qlmr-overlay')]) click(second, 2);
  expect(onAct).not.toHaveBeenCalled();

  click(button('Yes'), 1);
  expect(onAct).toHaveBeenCalledOnce();
});

test("a double click opens a menu and doesn't close it again", () => {
  onTestFinished(ignoreStrayPresses());
  const toggle = vi.fn();
  render(
    <button type="button" aria-expanded={false} onClick={toggle}>
      More
    </button>,
  );
  // Only the two clicks with the count 1 get through, as the button has aria-expanded.
  for (const count of [1, 2, 3, 1]) click(button('More'), count);
  expect(toggle).toHaveBeenCalledTimes(2);
});

test('a double click opens another screen once, but turns two pages', () => {
  onTestFinished(ignoreStrayPresses());
  const opened: string[] = [];
  const places = ['#/replays?page=2', '#/replays?page=3', '#/replays/7', '#/replays/7'];
  location.hash = '#/replays';
  render(
    <button
      type="button"
      onClick={() => {
        location.hash = places[opened.length] ?? '';
        opened.push(location.hash);
      }}
    >
      Go
    </button>,
  );
  for (const count of [1, 2, 1, 2]) click(button('Go'), count);
  // Pages 2 and 3 differ only in the query, so both clicks count. The last click finds the screen
  // changed to replay 7 and is dropped.
  expect(opened).toEqual(places.slice(0, 3));
});

test("a key that is held down doesn't press a button that appears meanwhile", () => {
  onTestFinished(ignoreStrayPresses());
  render(<Table />);
  button('Strike')?.focus();
  expect(pressKey('Enter')).toBe(true);
  expect(pressKey('Enter', { repeat: true })).toBe(true);
  // A click by script has the count 0 and isn't judged, so it can turn Strike into End while the
  // key is down.
  act(() => button('Strike')?.click());
  expect(pressKey('Enter', { repeat: true })).toBe(false);
  expect(pressKey('Enter')).toBe(true);
});
