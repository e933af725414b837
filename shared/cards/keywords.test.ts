/*
 * Checks how rules text is cut into keywords, reminders and plain text, and how broken lines are
 * joined before that.
 */
import { expect, test } from 'vitest';
import { keywordLead, splitKeywords, unwrapLines } from './keywords';

// "OK" and "A" match the pattern but are stopwords. The alphabet fails because at most 24
// characters may stand between the first capital and the colon.
test.each([
  ['RUSH This can attack', 'RUSH'],
  ["DON'T STOP: draw", "DON'T STOP"],
  ['When Played: draw', 'When Played:'],
  ['OK then', ''],
  ['A new hope: draw', ''],
  ['Draw a card', ''],
  ['Abcdefghijklmnopqrstuvwxyz: draw', ''],
])('the line "%s" starts with the keyword "%s"', (line, lead) => {
  expect(keywordLead(line)).toBe(lead);
});

// A line break stays after the end of a sentence, before a bullet or keyword, and around an empty
// line. MTG is not among the joined games, so its text comes back unchanged.
test('lines that are broken within a sentence are joined', () => {
  const text = 'When you play this\ncharacter, draw.\nThen discard\n• one card\nor two\nWARD 2\n\nEnd';
  expect(unwrapLines(text, 'LORCANA')).toBe(
    'When you play this character, draw.\nThen discard\n• one card or two\nWARD 2\n\nEnd',
  );
  expect(unwrapLines(text, 'MTG')).toBe(text);
});

test('a text is split into keywords, reminders and plain text', () => {
  expect(splitKeywords('Gain [Shield] (It blocks.)\nRUSH', 'RIFTBOUND')).toEqual([
    { kind: 'text', value: 'Gain ' },
    { kind: 'keyword', value: '[Shield]' },
    { kind: 'text', value: ' ' },
    { kind: 'reminder', value: '(It blocks.)' },
    { kind: 'text', value: '\n' },
    { kind: 'keyword', value: 'RUSH' },
  ]);
  expect(splitKeywords(undefined, 'MTG')).toEqual([]);
});
