/*
 * Checks in two groups which tokens the scanner accepts and how a message is then split with the
 * service's details. Both build their texts from numbered players whose ids differ in one digit.
 * The first group needs only the text; the second adds details and expects tokens without a match
 * to stay text.
 */
import { describe, expect, test } from 'vitest';
import { mentionToken, scanMessageTokens, shareToken, stripMessageTokens } from './message-tokens';
import { segmentMessage } from './segments';

/**
 * Takes a single digit, so that the first group of the id has the eight characters that the token
 * pattern needs.
 */
const playerId = (digit: number) => `0000000${digit}-aaaa-bbbb-cccc-0123456789ab`;
const mentions = (...digits: number[]) => digits.map((digit) => mentionToken(playerId(digit))).join(' ');

describe('tokens that count', () => {
  test('are limited to five mentions and two valid shares', () => {
    // Five mentions are removed but the five spaces after them stay, and the sixth mention is left
    // as text.
    expect(stripMessageTokens(`${mentions(1, 2, 3, 4, 5, 6)}!`)).toBe(`     ${mentions(6)}!`);

    // These fit the token pattern but aren't valid shares. They don't use up the limit, so shops a
    // and b are still removed and only c stays.
    const invalid = '<share:deck:d1><share:leaderboard:OTHER><share:scrollwick:nothing>';
    expect(stripMessageTokens(`${invalid}<share:shop:a><share:shop:b><share:shop:c>`)).toBe(
      `${invalid}<share:shop:c>`,
    );
  });

  test('have the positions of the text', () => {
    const upperCase = playerId(1).toUpperCase();
    // A mention has 39 characters, 36 for the id and 3 for `<@>`, so it ends at 42. After the
    // comma and the space, the share starts at 44.
    expect(scanMessageTokens(`hi <@${upperCase}>, <share:lobby:AB12>`)).toEqual([
      { start: 3, end: 42, mention: playerId(1) },
      { start: 44, end: 62, share: { kind: 'lobby', id: 'AB12' } },
    ]);
  });

  // In turn: an id that lacks a group, a prefix in upper case, an id one character over the limit
  // of 64, an id with a space, and a value that isn't a string.
  test.each([
    '<@00000001-aaaa-cccc-0123456789ab>',
    '<SHARE:shop:a>',
    `<share:shop:${'a'.repeat(65)}>`,
    '<share:shop:a b>',
    null,
  ])('exclude %j', (text) => {
    expect(scanMessageTokens(text)).toEqual([]);
  });
});

describe('segments', () => {
  // The id is in upper case here but in lower case in the text. They must match, and the segment
  // keeps the service's spelling.
  const anna = { playerId: playerId(1).toUpperCase(), name: 'Anna' };
  const shop = { kind: 'shop', id: 's1', title: 'The Dice Tower' };

  test('are in the order of the message, and only text is censored', () => {
    const rude = { ...anna, name: 'shit' };
    const text = `fuck, ${mentions(1)} look at ${shareToken('shop', 's1')}`;
    expect(segmentMessage(text, { mentions: [rude], shares: [shop] })).toEqual([
      { t: 'text', v: '****, ' },
      { t: 'mention', playerId: rude.playerId, name: 'shit' },
      { t: 'text', v: ' look at ' },
      { t: 'share', card: shop },
    ]);
  });

  test('keep unknown tokens as text, which still count towards the limit', () => {
    // Anna is known but comes sixth, after five unknown mentions, so her token is over the limit
    // and the whole message is one text.
    const text = mentions(2, 3, 4, 5, 6, 1);
    expect(segmentMessage(text, { mentions: [anna] })).toEqual([{ t: 'text', v: text }]);
    expect(segmentMessage(`${mentions(2)} hi`)).toEqual([{ t: 'text', v: `${mentions(2)} hi` }]);
  });

  test('include no empty text', () => {
    expect(segmentMessage(mentions(1), { mentions: [anna] })).toEqual([{ t: 'mention', ...anna }]);
    expect(segmentMessage('', {})).toEqual([]);
    expect(segmentMessage(null)).toEqual([]);
  });

  test('ignore invalid details from the service', () => {
    const text = `${mentions(1)}${shareToken('shop', 's1')}`;
    for (const meta of [
      null,
      { mentions: anna },
      { mentions: [null, { playerId: 5 }], shares: [7, { id: 's1' }] },
    ]) {
      expect(segmentMessage(text, meta)).toEqual([{ t: 'text', v: text }]);
    }
  });
});
