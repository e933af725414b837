import { expect, test } from 'vitest';
import { censorText } from './censor';
import { PROFANITY_WORDS } from './profanity-words';

test.each(PROFANITY_WORDS)('%s is masked plainly, spelled out and in capitals', (word) => {
  const mask = '*'.repeat(word.length);
  for (const written of [word, word.toUpperCase(), [...word].join(' '), [...word].join('.-')]) {
    expect(censorText(`oh ${written}!`)).toBe(`oh ${mask}!`);
  }
});

test.each([
  ['repeated letters', 'shhhhit', '*******'],
  ['look-alikes', 'b!7ch, 5h1t', '*****, ****'],
  ['the usual endings', 'shitty fucking shithead', '****** ******* ********'],
  ['endings of its own', 'dickheads, crappy', '*********, ******'],
  ['wide letters, with all that touches them', 'so ｓｈｉｔ! yes', 'so ***** yes'],
  ['a hidden character', 'so sh\u200bit yes', 'so **** yes'],
  ['a number before single letters', '5 h i t', '****'],
  ['what follows an apostrophe', "what th'fuck", "what th'****"],
])('masks %s', (_, text, censored) => {
  expect(censorText(text)).toBe(censored);
});

test.each([
  'The ﬁrst ½ of “Ｔａｂｌｅ ４”\u200b is ready…',
  'A cocked die in craps pricked my spicy Scunthorpe cocoon.',
  "It's hit for 5, the opponent’s hit points are 455; who re-rolls?",
  '5 hit points, 55-hit combo, 5 pics, 900k views',
  "You're tardy.",
])('leaves %j as it was written', (text) => {
  expect(censorText(text)).toBe(text);
});
