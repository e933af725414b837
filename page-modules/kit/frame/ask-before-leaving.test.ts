/*
 * Presses Back on an open `PageFrame` and checks when the step is held up, with a question or
 * silently; `pressBack` gives false for a step that was stopped. The first test passes its own
 * question to `askBeforeLeaving`, while the second registers nothing and relies on the frame to
 * notice typed text. Back handlers are shared by the whole page, so each test closes its frame.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { pressBack, stubNavigation } from '#modules/kit/testing/press-back';
import { html } from '#shared/lib/markup';
import { askBeforeLeaving } from './ask-before-leaving';
import { pageEvents } from './page-events';
import { PageFrame } from './page-frame';

beforeEach(() => {
  stubNavigation();
  return () => vi.unstubAllGlobals();
});

test('Back asks before it discards unsaved input, and closing the module closes the question', () => {
  const go = vi.spyOn(history, 'go').mockReturnValue();
  const frame = new PageFrame(document.body.appendChild(document.createElement('div')));
  let question: string | null = null;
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
  // The mocked `go` navigates nowhere, so the confirmation is still pending. This press uses it
  // up, and the next one asks again.
  expect(pressBack(), 'the step that was confirmed').toBe(true);

  pressBack();
  frame.close();
  expect(document.querySelector('dialog')).toBeNull();
  expect(pressBack()).toBe(true);
});

test('typed text without a handler is protected without any code of the module, also while it is being sent', async () => {
  const frame = new PageFrame(document.body.appendChild(document.createElement('div')));
  let answer = () => {};
  const sending = new Promise<void>((resolve) => {
    answer = resolve;
  });
  const on = pageEvents<object>()({ forms: { save: () => sending } });
  const draw = () => html`<form${on.form('save')}><input name="title"><input type="search"></form>`;
  frame.show({}, { draw, events: [on] });
  const [title, search] = frame.root.querySelectorAll('input');
  if (!title || !search) throw new Error('The form is missing');
  // Search fields don't count as unsaved text, so Back passes although the value differs from its
  // default.
  search.value = 'Harbour';
  expect(pressBack()).toBe(true);

  title.value = 'Harbour Cup';
  expect(pressBack()).toBe(false);
  expect(pressBack(), 'which closes the question').toBe(false);

  title.form?.requestSubmit();
  expect(pressBack()).toBe(false);
  expect(document.querySelector('dialog')).toBeNull();
  // An empty title equals its default value, so nothing is unsaved once `sending` resolves. The
  // frame learns of that asynchronously, hence the wait.
  title.value = '';
  answer();
  await vi.waitFor(() => expect(pressBack()).toBe(true));
  frame.close();
});
