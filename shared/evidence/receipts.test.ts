import { expect, test } from 'vitest';
import { hasReceipt, receiptKey } from './receipts';

test('only the hash of a receipt is compared whatever its letter case', () => {
  expect(receiptKey('Player-A', 7, 'AB12')).toBe('Player-A|7|ab12');
  expect(hasReceipt([{ seq: 7, sha256: 'AB12' }], 7, 'ab12')).toBe(true);
  expect(hasReceipt([{ seq: 7, sha256: 'AB12' }], 8, 'ab12')).toBe(false);
});
