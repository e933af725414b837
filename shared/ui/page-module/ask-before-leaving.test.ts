/*
 * Plays one module through four presses of Back in turn: nothing unsaved, a question dismissed, a
 * question confirmed, and a module closed with its question open. The steps build on each other,
 * so their order matters.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { pressBack, stubNavigation } from '#shared/ui/testing/press-back';
import { askBeforeLeaving } from './ask-before-leaving';
import { PageFrame } from './page-frame';

beforeEach(() => {
  stubNavigation();
  return () => vi.unstubAllGlobals();
});

test('Back leaves nothing unsaved behind without asking, and the module ends with its question', () => {
  // Keeps the confirmed step from really navigating, and records it.
  const go = vi.spyOn(history, 'go').mockReturnValue();
  const frame = new PageFrame(document.body.appendChild(document.createElement('div')));
  let question: string | null = null;
  // Reads the variable anew at each press, so setting `question` later is enough.
  askBeforeLeaving(frame, () => question);
  const answer = (choice: string) =>
    document.querySelector<HTMLElement>(`[data-confirm="${choice}"]`)?.click();
  expect(pressBack()).toBe(true);

  question = 'Throw it away?';
  expect(pressBack()).toBe(false);
  expect(document.querySelector('dialog')?.textContent).toContain(question);
  expect(pressBack(), 'which closes the question').toBe(false);
  expect(document.querySelector('dialog')).toBeNull();

  pressBack();
  answer('yes');
  expect(go.mock.calls).toEqual([[-1]]);
  expect(pressBack(), 'the step that was confirmed').toBe(true);

  pressBack();
  frame.close();
  expect(document.querySelector('dialog')).toBeNull();
  expect(pressBack()).toBe(true);
});
