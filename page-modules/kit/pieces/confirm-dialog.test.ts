/*
 * Checks the ways to leave the confirmation dialog: each must close it once, call `onConfirm` only
 * for the confirming button, and return the focus to the page. The host is redrawn while the
 * dialog is open, so each case also shows that the dialog outlives a redraw.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { redraw } from '#modules/kit/frame/redraw';
import { html } from '#shared/lib/markup';
import { confirmDialog } from './confirm-dialog';

const host = document.createElement('div');
const [onConfirm, onClose] = [vi.fn(), vi.fn()];

beforeEach(() => {
  vi.clearAllMocks();
  document.body.replaceChildren(host);
  redraw(host, html`<button type="button">Delete</button>`);
  host.querySelector('button')?.focus();
});

const press = (answer: string) => host.querySelector<HTMLElement>(`[data-confirm="${answer}"]`)?.click();
const pressEscape = () =>
  document.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }));

test.each([
  { way: 'the confirming button', leave: () => press('yes'), confirms: 1 },
  { way: 'the other button', leave: () => press('no'), confirms: 0 },
  { way: 'Escape', leave: pressEscape, confirms: 0 },
  {
    way: 'a click beside it',
    leave: () => host.querySelector<HTMLElement>('.qlmr-oh-confirm')?.click(),
    confirms: 0,
  },
])('$way closes it once and restores the focus', ({ leave, confirms }) => {
  const dialog = confirmDialog(host, 'Delete <it>?', { danger: true, onClose }, onConfirm);
  // With `danger` set, the focus starts on the button that changes nothing.
  expect(document.activeElement?.textContent).toBe('Cancel');
  const described = host.querySelector('[role="alertdialog"]')?.getAttribute('aria-describedby');
  // The brackets in the message must arrive as text, not as an element.
  expect(document.getElementById(`${described}`)?.textContent).toBe('Delete <it>?');
  redraw(host, html`<button type="button">Delete now</button>`);
  expect(host.textContent).toContain('Delete <it>?');
  leave();
  // The dialog is already closed here, so this second call must not reach `onClose` again.
  dialog.close();
  expect(host.innerHTML).toBe('<button type="button">Delete now</button>');
  expect(document.activeElement).toBe(host.querySelector('button'));
  expect([onConfirm, onClose].map((called) => called.mock.calls.length)).toEqual([confirms, 1]);
});
