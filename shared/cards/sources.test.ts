/*
 * Checks the source, credit and notice of games, and what callers get for a value that is not a
 * known game.
 */
import { expect, test } from 'vitest';
import {
  cardCreditLine,
  cardDataSource,
  cardImageMode,
  cardTrademarkNotice,
  trademarkNotice,
} from './sources';

test("an owner's name that ends with a dot doesn't duplicate it", () => {
  // All dots at the end of the name are removed, and the sentence adds its own.
  expect(trademarkNotice('X', 'Y Inc...')).toBe(
    'X is a trademark of Y Inc. Quillmoor is not affiliated with, endorsed or sponsored by Y Inc.',
  );
});

test("games with a publisher's website name it as their source", () => {
  expect(cardDataSource('UNMATCHED')).toMatchObject({
    imageMode: 'text',
    dataSource: { name: 'Restoration Games', licence: 'Publisher website' },
    credit: 'Unmatched is published by Restoration Games',
  });
});

// "toString" exists on every plain object, so this case proves that only the table's own keys
// count.
test.each(['OTHER', 'toString', undefined])(
  '%s has no source, and its cards are drawn as text',
  (gameType) => {
    expect(cardDataSource(gameType)).toBeNull();
    expect(cardImageMode(gameType)).toBe('text');
    // The joined text is empty only if both the credit and the notice are.
    expect(cardCreditLine(gameType) + cardTrademarkNotice(gameType)).toBe('');
  },
);
