/*
 * Renders a board whose only button removes itself when pressed, and checks that the focus lands
 * on the section around it.
 */
import { useState } from 'react';
import { expect, test } from 'vitest';
import { press } from '../../core/testing/controls';
import { eventually, render } from '../../core/testing/render';
import { useKeptFocus } from './use-kept-focus';

function Board() {
  useKeptFocus();
  const [isPosted, setPosted] = useState(false);
  return (
    <section aria-label="Board">
      {!isPosted && (
        <button type="button" onClick={() => setPosted(true)}>
          Post
        </button>
      )}
    </section>
  );
}

test('when a focused button is removed, the element around it gets the focus', async () => {
  render(<Board />);
  document.querySelector('button')?.focus();
  await press('Post');
  // The hook waits 100 ms before it moves the focus, so a single check right after the press would
  // come too early.
  await eventually(() => expect(document.activeElement?.getAttribute('aria-label')).toBe('Board'));
});
