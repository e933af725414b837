import { describe, expect, test } from 'vitest';
import { mentionToken, scanMessageTokens, shareToken, stripMessageTokens } from './message-tokens';
import { segmentMessage } from './segments';

const playerId = (digit: number) => `0000000${digit}-aaaa-bbbb-cccc-0123456789ab`;
const mentions = (...digits: number[]) => digits.map((digit) => mentionToken(playerId(digit))).join(' ');

describe('tokens that count', () => {
  test('are the first five mentions and the first two valid shares', () => {
    expect(stripMessageTokens(`${mentions(1, 2, 3, 4, 5, 6)}!`)).toBe(`     ${mentions(6)}!`);

    const invalid = '<share:deck:d1><share:leaderboard:OTHER><share:scrollwick:nothing>';
    expect(stripMessageTokens(`${invalid}<share:shop:a><share:shop:b><share:shop:c>`)).toBe(
      `${invalid}<share:shop:c>`,
    );
  });

  test('are found where they stand', () => {
    const upperCase = playerId(1).toUpperCase();
    expect(scanMessageTokens(`hi <@${upperCase}>, <share:lobby:AB12>`)).toEqual([
      { start: 3, end: 42, mention: playerId(1) },
      { start: 44, end: 62, share: { kind: 'lobby', id: 'AB12' } },
    ]);
  });

  test.each([
    '<@00000001-aaaa-cccc-0123456789ab>',
    '<SHARE:shop:a>',
    `<share:shop:${'a'.repeat(65)}>`,
    '<share:shop:a b>',
    null,
  ])('never look like %j', (text) => {
    expect(scanMessageTokens(text)).toEqual([]);
  });
});

describe('segments', () => {
  const anna = { playerId: playerId(1).toUpperCase(), name: 'Anna' };
  const shop = { kind: 'shop', id: 's1', title: 'The Dice Tower' };

  test('are text, mentions and shares in the order of the message, with only the text censored', () => {
    const rude = { ...anna, name: 'shit' };
    const text = `fuck, ${mentions(1)} look at ${shareToken('shop', 's1')}`;
    expect(segmentMessage(text, { mentions: [rude], shares: [shop] })).toEqual([
      { t: 'text', v: '****, ' },
      { t: 'mention', playerId: rude.playerId, name: 'shit' },
      { t: 'text', v: ' look at ' },
      { t: 'share', card: shop },
    ]);
  });

  test('leave what the service knows nothing about in the text, and it still uses up the limit', () => {
    const text = mentions(2, 3, 4, 5, 6, 1);
    expect(segmentMessage(text, { mentions: [anna] })).toEqual([{ t: 'text', v: text }]);
    expect(segmentMessage(`${mentions(2)} hi`)).toEqual([{ t: 'text', v: `${mentions(2)} hi` }]);
  });

  test('are no more than the message holds', () => {
    expect(segmentMessage(mentions(1), { mentions: [anna] })).toEqual([{ t: 'mention', ...anna }]);
    expect(segmentMessage('', {})).toEqual([]);
    expect(segmentMessage(null)).toEqual([]);
  });

  test('take no harm from what the service describes oddly', () => {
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
