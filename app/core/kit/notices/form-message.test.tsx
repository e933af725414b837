/*
 * Follows one message through several requests by redrawing the same component.
 */
import { expect, test } from 'vitest';
import { render } from '../../testing/render';
import { FormMessage } from './form-message';

test('a message stays until the next answer, and a repeated text is announced again', () => {
  const { host, redraw } = render(<FormMessage tone="error">No.</FormMessage>);
  const first = host.firstElementChild;
  const answer = (text: string | null, isWaiting = false) => {
    redraw(
      <FormMessage tone="error" isWaiting={isWaiting}>
        {text}
      </FormMessage>,
    );
    return host.firstElementChild;
  };

  // The text is null during the request, so what is still shown is the remembered one.
  expect(answer(null, true)?.className).toContain('is-waiting');
  const second = answer('No.');
  expect(second?.textContent).toBe('No.');
  // The key changes when the waiting ends, which replaces the element even though the text is
  // equal.
  expect(second).not.toBe(first);
  expect(document.activeElement).toBe(second);

  answer(null, true);
  expect(answer(null)).toBeNull();
  // The empty answer cleared the remembered text, so the next request has nothing to keep.
  expect(answer(null, true)).toBeNull();
});
