import { act, useState } from 'react';
import { expect, onTestFinished, test, vi } from 'vitest';
import { pressKey } from '../../testing/controls';
import { render } from '../../testing/render';
import { ConfirmDialog } from '../overlays/confirm-dialog';
import { ignoreStrayPresses } from './stray-presses';

const onAct = vi.fn();

/** Deals damage once, and then asks in a dialog and with the same button. */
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

/** A click that is the so-many-th of a fast series. */
function click(target: Element | undefined, detail: number): void {
  for (const type of ['mousedown', 'mouseup', 'click']) {
    act(() => void target?.dispatchEvent(new MouseEvent(type, { detail, bubbles: true, cancelable: true })));
  }
}

test('only what was meant by the first press takes those that follow at once', () => {
  onTestFinished(ignoreStrayPresses());
  render(<Table />);
  for (const count of [1, 2, 3]) click(button('Dealt'), count);
  expect(button('Dealt 3')).toBeDefined();
  click(element('label'), 1);
  expect(element('input')).toHaveProperty('checked', true);

  click(button('Strike'), 1);
  for (const second of [button('End'), button('Yes'), element('.qlmr-overlay')]) click(second, 2);
  expect(onAct).not.toHaveBeenCalled();

  click(button('Yes'), 1);
  expect(onAct).toHaveBeenCalledOnce();
});

test('a double click on what opens something leaves it open', () => {
  onTestFinished(ignoreStrayPresses());
  const toggle = vi.fn();
  render(
    <button type="button" aria-expanded={false} onClick={toggle}>
      More
    </button>,
  );
  for (const count of [1, 2, 3, 1]) click(button('More'), count);
  expect(toggle).toHaveBeenCalledTimes(2);
});

test('a key that is held presses no button that comes meanwhile', () => {
  onTestFinished(ignoreStrayPresses());
  render(<Table />);
  button('Strike')?.focus();
  expect(pressKey('Enter')).toBe(true);
  expect(pressKey('Enter', { repeat: true })).toBe(true);
  act(() => button('Strike')?.click());
  expect(pressKey('Enter', { repeat: true })).toBe(false);
  expect(pressKey('Enter')).toBe(true);
});
