/*
 * Types into a rendered field with real DOM events and checks which numbers reach `onChange`, both
 * while typing and on leaving.
 */
import { act } from 'react';
import { expect, test, vi } from 'vitest';
import { render } from '../../core/testing/render';
import { ClampedNumberInput } from './clamped-number-input';

test('valid numbers are reported while typing, and others are corrected when the field loses the focus', () => {
  const onChange = vi.fn();
  const { host } = render(
    <ClampedNumberInput ariaLabel="Minutes" value={30} min={1} max={120} fallback={30} onChange={onChange} />,
  );
  const input = host.querySelector('input') as HTMLInputElement;
  function type(text: string): void {
    act(() => {
      // React overrides `value` on the element to track it. Only the prototype's setter makes the
      // new text count as a change.
      Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value')?.set?.call(input, text);
      input.dispatchEvent(new Event('input', { bubbles: true }));
    });
  }
  // React's onBlur listens to focusout, which bubbles.
  const leave = () => act(() => input.dispatchEvent(new FocusEvent('focusout', { bubbles: true })));

  for (const text of ['5', '50', '500']) type(text);
  leave();
  // The second leave reports nothing, because the first one already turned 500 into 120 and
  // dropped the draft.
  leave();
  expect(onChange.mock.calls.flat()).toEqual([5, 50, 120]);
  onChange.mockClear();
  type('');
  leave();
  expect(onChange.mock.calls.flat()).toEqual([30]);
});
