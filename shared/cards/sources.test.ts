import { expect, test } from 'vitest';
import {
  cardCreditLine,
  cardDataSource,
  cardImageMode,
  cardTrademarkNotice,
  trademarkNotice,
} from './sources';

test('an owner whose name ends in dots ends the notice with one', () => {
  expect(trademarkNotice('X', 'Y Inc...')).toBe(
    'X is a trademark of Y Inc. Quillmoor is not affiliated with, endorsed or sponsored by Y Inc.',
  );
});

test('published games are credited to their publisher', () => {
  expect(cardDataSource('UNMATCHED')).toMatchObject({
    imageMode: 'text',
    dataSource: { name: 'Restoration Games', licence: 'Publisher website' },
    credit: 'Unmatched is published by Restoration Games',
  });
});

test.each(['OTHER', 'toString', undefined])('%s has no source, and its cards are text', (gameType) => {
  expect(cardDataSource(gameType)).toBeNull();
  expect(cardImageMode(gameType)).toBe('text');
  expect(cardCreditLine(gameType) + cardTrademarkNotice(gameType)).toBe('');
});
