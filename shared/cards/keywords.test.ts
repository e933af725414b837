import { expect, test } from 'vitest';
import { keywordLead, splitKeywords, unwrapLines } from './keywords';

test.each([
  ['RUSH This can attack', 'RUSH'],
  ["DON'T STOP: draw", "DON'T STOP"],
  ['When Played: draw', 'When Played:'],
  ['OK then', ''],
  ['A new hope: draw', ''],
  ['Draw a card', ''],
  ['Abcdefghijklmnopqrstuvwxyz: draw', ''],
])('"%s" leads with "%s"', (line, lead) => {
  expect(keywordLead(line)).toBe(lead);
});

test('lines are joined again where the printed card broke a sentence', () => {
  const text = 'When you play this\ncharacter, draw.\nThen discard\n• one card\nor two\nWARD 2\n\nEnd';
  expect(unwrapLines(text, 'LORCANA')).toBe(
    'When you play this character, draw.\nThen discard\n• one card or two\nWARD 2\n\nEnd',
  );
  expect(unwrapLines(text, 'MTG')).toBe(text);
});

test('a text falls into keywords, reminders and what stands between', () => {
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
