/*
 * Checks how mentions and shares stand in the message field as readable text and leave it as
 * tokens. Several tests start from one draft made by two insertions in a row, so a wrong position
 * from the first insertion would show up in them as well. The edits are given as complete texts,
 * because the code finds the changed range by comparing the text before and after.
 */
import { expect, test } from 'vitest';
import { mentionToken, shareToken } from '#shared/chat/message-tokens';
import {
  findMentionTrigger,
  insertComposerSpan,
  mentionChipText,
  mentionSpan,
  rebaseComposerSpans,
  shareChipText,
  shareSpan,
  spansToTokens,
} from './composer-spans';

const ADA = mentionSpan('ada', 'Ada');
const SHOP = shareSpan('shop', 's1', 'The Lantern');

/** The draft "hi @Ada and [Shop: The Lantern] ". */
function draft() {
  const mentioned = insertComposerSpan('hi @a', [], 3, 5, ADA);
  const value = `${mentioned.value}and `;
  // Start and end are equal here, so nothing is replaced and the share is appended.
  return insertComposerSpan(value, mentioned.spans, value.length, value.length, SHOP);
}

test('names are cut to the maximum length, and brackets in them are removed', () => {
  expect(mentionChipText(' Ada  <the>\n[Great] ')).toBe('@Ada the Great');
  // The title has 40 characters and 28 are allowed. One of them is needed for the "…", and the
  // space left at the end of the cut is trimmed.
  expect(shareChipText('event', `${'a'.repeat(26)} ${'b'.repeat(13)}`)).toBe(`[Event: ${'a'.repeat(26)}…]`);
  expect(mentionChipText('a'.repeat(32))).toBe(`@${'a'.repeat(32)}`);
});

test('mentions and shares are sent as tokens', () => {
  const { value, spans, caret } = draft();
  expect(value).toBe('hi @Ada and [Shop: The Lantern] ');
  expect(caret).toBe(value.length);
  expect(spansToTokens(value, spans)).toBe(`hi ${mentionToken('ada')} and ${shareToken('shop', 's1')} `);
});

test.each([
  ['typing before the spans', 'oh, hi @Ada and [Shop: The Lantern] ', ['@Ada', SHOP.text]],
  ['deleting the space after a span', 'hi @Adaand [Shop: The Lantern] ', ['@Ada', SHOP.text]],
  ['typing within a span', 'hi @Aida and [Shop: The Lantern] ', [SHOP.text]],
  ['deleting from one span into the other', 'hi @Alantern] ', []],
  ['deleting everything', '', []],
])('%s keeps only the spans whose text is unchanged', (_edit, edited, texts) => {
  const { value, spans } = draft();
  const left = rebaseComposerSpans(value, edited, spans);
  expect(left.map(({ text }) => text)).toEqual(texts);
  for (const { text, start, len } of left) expect(edited.slice(start, start + len)).toBe(text);
});

test('a share replaces the selected text, and a span that the selection touches becomes plain text', () => {
  const { value, spans } = draft();
  const replaced = insertComposerSpan(value, spans, 0, 5, SHOP);
  expect(replaced.value).toBe('[Shop: The Lantern] da and [Shop: The Lantern] ');
  expect(replaced.spans.map(({ start }) => start)).toEqual([0, 27]);
});

test.each([
  ['@', { start: 0, query: '' }],
  ['hi @ad', { start: 3, query: 'ad' }],
  ['hi\n@ad', { start: 3, query: 'ad' }],
  ['ada@home', null],
  ['@@ad', null],
  ['@ad ', null],
  [`@${'a'.repeat(32)}`, { start: 0, query: 'a'.repeat(32) }],
  [`@${'a'.repeat(33)}`, null],
])('whether %j contains a mention that is being typed', (text, trigger) => {
  expect(findMentionTrigger(text, text.length, [])).toEqual(trigger);
});

test("a finished mention doesn't open the suggestions again", () => {
  const { value, spans } = draft();
  expect(findMentionTrigger(value, 5, spans)).toBeNull();
});
