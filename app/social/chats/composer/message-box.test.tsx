/*
 * Drives the message field as a user would, by typing, pressing keys and clicking, and checks what
 * reaches `onSend` and what remains in the field. The drafts live in a store outside the
 * component, so they survive a change of the conversation and have to be cleared before each test.
 * Tests about refused messages hold back the answer of `onSend` to control when it arrives.
 */
import { act } from 'react';
import { MemoryRouter } from 'react-router';
import { beforeEach, expect, test, vi } from 'vitest';
import { mentionToken } from '#shared/chat/message-tokens';
import { pickChatShareTarget, useChatShareTargets } from '../../../content/rules/panel/chat-share-targets';
import { press, pressKey } from '../../../core/testing/controls';
import { fakeService } from '../../../core/testing/fake-service';
import { render } from '../../../core/testing/render';
import { MessageBox } from './message-box';
import { useUnsentDrafts } from './unsent-drafts';

const MEMBERS = [
  { id: 'ada', name: 'Ada' },
  { id: 'adam', name: 'Adam' },
  { id: 'bea', name: 'Bea' },
];
const onSend = vi.fn<(text: string) => Promise<boolean>>();

const box = () => {
  const found = document.querySelector('textarea');
  if (!found) throw new Error('The page has no message field');
  return found;
};

/** Appends text to the field. */
async function type(text: string): Promise<void> {
  const value = box().value + text;
  await act(async () => {
    // React remembers the value that is set on the element itself and would ignore the event as no
    // change. The setter of the prototype gets around that.
    Object.getOwnPropertyDescriptor(HTMLTextAreaElement.prototype, 'value')?.set?.call(box(), value);
    // The caret has to be in place before the event, because the change handler reads it to find
    // the mention being typed.
    box().setSelectionRange(value.length, value.length);
    box().dispatchEvent(new Event('input', { bubbles: true }));
  });
}

/**
 * The id is also the key. Another conversation therefore mounts a new field, while a change of
 * `disabled` updates the existing one.
 */
function draw(conversationId = 'c1', disabled = false) {
  const view = (
    <MemoryRouter>
      <MessageBox
        key={conversationId}
        {...{ conversationId, disabled, onSend }}
        members={MEMBERS}
        placeholder=""
      />
    </MemoryRouter>
  );
  return view;
}

const suggestions = () =>
  [...document.querySelectorAll('[role="option"]')].map(({ textContent }) => textContent);
/**
 * Lets answered promises and the state updates that follow them finish before the next check.
 */
const settle = () => act(async () => {});

beforeEach(() => {
  onSend.mockReset().mockResolvedValue(true);
  useUnsentDrafts.setState({ drafts: [] });
});

test('a member can be mentioned by keyboard', async () => {
  render(draw());
  await type('hi @ad');
  expect(suggestions()).toEqual(['Ada', 'Adam']);
  // The first suggestion is highlighted at the start, so going up wraps around to the last one.
  pressKey('ArrowUp');
  const chosen = document.getElementById(box().getAttribute('aria-activedescendant') ?? '');
  expect(chosen?.textContent).toBe('Adam');
  expect(pressKey('Enter')).toBe(false);
  expect(box().value).toBe('hi @Adam ');
  expect(suggestions()).toEqual([]);

  await type('@b');
  pressKey('Escape');
  await type('e');
  expect(suggestions()).toEqual([]);
  pressKey('Enter');
  expect(onSend).toHaveBeenCalledWith(`hi ${mentionToken('adam')} @be`);
  expect(box().value).toBe('');
});

test('Enter sends nothing while an input method is composing or with Shift', async () => {
  render(draw());
  await type('こんにちは');
  pressKey('Enter', { isComposing: true });
  pressKey('Enter', { shiftKey: true });
  expect(onSend).not.toHaveBeenCalled();
  pressKey('Enter');
  expect(onSend).toHaveBeenCalledOnce();
});

test('a refused message is put back as soon as the field is empty', async () => {
  const answers: ((isSent: boolean) => void)[] = [];
  onSend.mockImplementation(() => new Promise((resolve) => answers.push(resolve)));
  const { redraw } = render(draw());
  await type('@ad');
  // The first Enter picks Ada from the suggestions, the second sends the message.
  pressKey('Enter');
  pressKey('Enter');
  await type('next');
  answers[0]?.(false);
  await settle();
  // The refused message has to wait, or it would overwrite what was typed in the meantime.
  expect(box().value).toBe('next');
  // Sending "next" empties the field, which makes room for the refused message.
  pressKey('Enter');
  await settle();
  expect(box().value).toBe('@Ada ');

  redraw(draw('c2'));
  answers[1]?.(false);
  await settle();
  expect(box().value).toBe('');
  redraw(draw('c1'));
  await settle();
  expect(box().value, 'the draft that was left in c1').toBe('@Ada ');
  // Both drafts of c1 come back one after the other, in the order in which they were kept.
  pressKey('Enter');
  await settle();
  expect(box().value).toBe('next');
});

test('a message that can’t be sent stays in the field, with the reason', async () => {
  render(draw());
  for (let mentions = 0; mentions < 5; mentions += 1) {
    await type('@ada');
    pressKey('Enter');
  }
  await type('@');
  expect(document.body.textContent).toContain('Max 5 mentions per message.');
  // The space ends the mention being typed, so Enter is no longer a matter for the suggestions.
  // Only the length stops the message.
  await type(` ${'a'.repeat(280)}`);
  expect(document.body.textContent).toContain('Too long once links and mentions are expanded.');
  pressKey('Enter');
  expect(onSend).not.toHaveBeenCalled();
});

test('up to two things can be found and shared', async () => {
  // The query is empty, because shops are searched as soon as their kind is chosen, before
  // anything is typed.
  fakeService({ 'GET /api/shops?q=&page=1': { shops: [{ id: 's1', name: 'The Lantern' }] } });
  render(draw());
  for (let shares = 0; shares < 2; shares += 1) {
    await press('Share');
    await press('Shop');
    // The result appears only after the answer of the service, so the press is repeated until it
    // succeeds.
    await vi.waitFor(() => press('The Lantern'));
  }
  expect(box().value).toBe('[Shop: The Lantern] [Shop: The Lantern] ');
  await press('Share');
  expect(document.querySelector<HTMLButtonElement>('[role="dialog"] button')?.disabled).toBe(true);
  pressKey('Escape');
  expect(document.activeElement?.getAttribute('aria-label')).toBe('Share');
});

test('after an outage the field has its focus back', () => {
  const { redraw } = render(draw());
  redraw(draw('c1', true));
  // Browsers remove the focus from a disabled element, the test environment doesn't.
  box().blur();
  redraw(draw());
  // After the blur nothing has the focus, which is the condition for the field to take it back.
  expect(document.activeElement).toBe(box());
});

test('the rules panel can share into the conversation unless the field is disabled', () => {
  // A function, because the registered targets have to be read anew after each redraw.
  const target = () => pickChatShareTarget(useChatShareTargets.getState().entries);
  const { redraw } = render(draw());
  target()?.('<share:scrollwick:home>');
  expect(onSend).toHaveBeenCalledWith('<share:scrollwick:home>');
  redraw(draw('c1', true));
  expect(target()).toBeUndefined();
});
