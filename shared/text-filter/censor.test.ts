/*
 * Checks censorText from both sides: what it must mask, in many spellings, and ordinary text that
 * it must return unchanged. The word list itself drives the first test, so a new word is tried in
 * all those spellings without further work here.
 */
import { expect, test } from 'vitest';
import { censorText } from './censor';
import { PROFANITY_WORDS } from './profanity-words';

test.each(PROFANITY_WORDS)('%s is masked in plain, spaced and upper-case spelling', (word) => {
  // As long as the word, not as what was written: the separators between the letters vanish into
  // the mask.
  const mask = '*'.repeat(word.length);
  for (const written of [word, word.toUpperCase(), [...word].join(' '), [...word].join('.-')]) {
    expect(censorText(`oh ${written}!`)).toBe(`oh ${mask}!`);
  }
  // Breaks the word once at each inner place: a word of four letters gives three spellings.
  for (let at = 1; at < word.length; at += 1) {
    expect(censorText(`${word.slice(0, at)}-${word.slice(at)}`)).toBe(mask);
  }
});

// Repeated letters each get a star, so "shhhhit" gives seven, while spaces inside a word and
// hidden characters get none. With wide letters the "!" that touches them is masked too, hence
// five stars.
test.each([
  ['repeated letters', 'shhhhit', '*******'],
  ['look-alikes', 'b!7ch, 5h1t', '*****, ****'],
  ['the usual endings', 'shitty fucking shithead', '****** ******* ********'],
  ['endings of its own', 'dickheads, crappy', '*********, ******'],
  ['wide letters, with all that touches them', 'so ｓｈｉｔ! yes', 'so ***** yes'],
  ['a hidden character', 'so sh\u200bit yes', 'so **** yes'],
  ['a digit for a letter that stands alone', '5 h i t, 5.hit, 4 sshole', '****, ****, *******'],
  ['single letters after a plain word', "that's h i t, what th'fuck", "that'****, what th'****"],
  ['a word broken at any other place', 's hit, sh it, ass hole', '****, ****, *******'],
])('masks %s', (_, text, censored) => {
  expect(censorText(text)).toBe(censored);
});

// Near misses: "5 hit points" must stay although "5 h i t" is masked. The first text has a
// ligature, wide letters and a hidden character, so it fails if a simplified form of the text is
// returned instead of the original.
test.each([
  'The ﬁrst ½ of “Ｔａｂｌｅ ４”\u200b is ready…',
  'A cocked die in craps pricked my spicy Scunthorpe cocoon.',
  "It's hit for 5, the opponent’s hit points are 455; who re-rolls?",
  '5 hit points, 55-hit combo, 1.5 hits, 5 pics, 900k views, as 5 holes',
  "You're tardy. Who is she, male or female? Is she male?",
  'The Bulls hit twice. The U.S. hit back for 5s. Hit me.',
  'My cards are wet. Back in 5, be an ER nurse till then.',
  'It went too well. Heads up, Co. on Friday: how much dill do I add to the bard’s lutes?',
  "Shh. It's my turn! I play over ssh. It works.",
  'Sunnis and Shiites. A bastard sword finds the chink in his armour.',
])("doesn't change %j", (text) => {
  expect(censorText(text)).toBe(text);
});
