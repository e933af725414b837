/*
 * Exercises `careForFields` by dispatching events on a small form: pastes that are too long,
 * numbers that can't be parsed, the wheel, and Enter in a search field. Much of that care happens
 * in timeouts, so the tests use fake timers and run them before they look at the result.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { findIn } from '#modules/kit/testing/controls';
import { html } from '#shared/lib/markup';
import { careForFields } from './field-care';
import { searchField, textArea, textField } from './fields';

beforeEach(() => {
  vi.useFakeTimers();
  // The document stays the same between tests, so only the first call adds listeners.
  careForFields();
  document.body.innerHTML = html`
    <form>
      ${textField({ name: 'seats', label: 'Seats', type: 'number' })}
      ${textArea({ name: 'rules', label: 'Rules', control: { maxlength: 8 } })}
    </form>`.toString();
});

const find = <T extends HTMLElement>(selector: string) => findIn<T>(document, selector);

const note = () => document.querySelector('[role="alert"]')?.textContent ?? null;

// The selection is replaced, so from 5 all 5 characters stay: 5 + 3 fits into 8, but 5 + 4
// doesn't. From 2, two stay and the Windows line break counts as one character: 2 + 5 = 7.
test.each([
  { pasted: 'fgh', from: 5, says: null },
  { pasted: 'fghi', from: 5, says: 'The end was cut off: there is room for 8 characters.' },
  { pasted: 'f\r\nghi', from: 2, says: null },
])('pasting $pasted after $from characters shows $says', ({ pasted, from, says }) => {
  const field = find<HTMLTextAreaElement>('textarea');
  field.value = 'abcde';
  field.setSelectionRange(from, 5);
  const clipboardData = new DataTransfer();
  clipboardData.setData('text', pasted);
  field.dispatchEvent(new ClipboardEvent('paste', { clipboardData, bubbles: true }));
  // A real paste fires this event too; the note must appear after it, as the next input removes
  // it.
  field.dispatchEvent(new Event('input', { bubbles: true }));
  vi.runAllTimers();
  expect(note()).toBe(says);
  field.dispatchEvent(new Event('input', { bubbles: true }));
  expect(note()).toBeNull();
});

test('text that the browser cannot parse shows an error at its field', () => {
  const field = find<HTMLInputElement>('input');
  Object.defineProperty(field, 'validity', { value: { badInput: true } });
  Object.defineProperty(field, 'validationMessage', { value: 'Enter a number.' });
  field.dispatchEvent(new FocusEvent('focusout', { bubbles: true }));
  // The error waits for `PRESS_MS` and shows only if the field is still unfocused and unreadable.
  vi.runAllTimers();
  expect(field.closest('.qlmr-field')?.querySelector('[role="alert"]')?.textContent).toBe('Enter a number.');
});

test('the mouse wheel does not change a focused number field, which stays editable', () => {
  const field = find<HTMLInputElement>('input');
  field.focus();
  field.dispatchEvent(new WheelEvent('wheel', { bubbles: true }));
  expect(field.readOnly).toBe(true);
  vi.runAllTimers();
  expect(field.readOnly).toBe(false);
});

test.each([
  { form: 'of its own', others: null, sends: true },
  { form: 'with other fields', others: textField({ name: 'title', label: 'Title' }), sends: false },
])('Enter in a search field sends a form $form: $sends', ({ others, sends }) => {
  // The value also draws the clear button, which belongs to the form but doesn't count as a field.
  const search = searchField({ name: 'q', label: 'Search', value: 'x' });
  document.body.innerHTML = html`<form>${search}${others}</form>`.toString();
  const enter = new KeyboardEvent('keydown', { key: 'Enter', bubbles: true, cancelable: true });
  // `dispatchEvent` returns false once a listener has called `preventDefault`, so true means that
  // Enter may submit.
  expect(find('[type="search"]').dispatchEvent(enter)).toBe(sends);
});
