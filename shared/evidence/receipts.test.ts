/*
 * Checks how frames are matched with receipts: by player, number and hash, with repeated pictures
 * taking precedence over a valid receipt.
 */
import { expect, test } from 'vitest';
import { matchFrames, receiptKey } from './receipts';

test('only the hash of a receipt is compared without regard to case', () => {
  expect(receiptKey('Player-A', 7, 'AB12')).toBe('Player-A|7|ab12');
});

// A frame without a player accepts anyone's receipt, while a named player needs their own. The
// receipt's hash is in upper case to show that case doesn't matter.
test.each([
  { frame: { seq: 7, sha256: 'ab12' }, status: 'verified' },
  { frame: { seq: 8, sha256: 'ab12' }, status: 'unverified' },
  { frame: { seq: 7, sha256: 'ab12', playerId: 'Ann' }, status: 'verified' },
  { frame: { seq: 7, sha256: 'ab12', playerId: 'Bo' }, status: 'unverified' },
])('a frame $frame is $status by the receipt of the player who took it', ({ frame, status }) => {
  const receipts = [{ seq: 7, sha256: 'AB12', playerId: 'Ann' }];
  expect(matchFrames([frame], receipts)).toEqual([{ index: 0, seq: frame.seq, status }]);
});

test('a repeated picture is a duplicate, even from another player and with a receipt', () => {
  const frames = [
    { seq: 0, sha256: 'aa', playerId: 'Ann' },
    { seq: 1, sha256: 'AA', playerId: 'Ann' },
    { seq: 0, sha256: 'aa', playerId: 'Bo' },
  ];
  // The same list serves as frames and receipts, so each frame has a receipt and only repetition
  // can change its status.
  const statuses = matchFrames(frames, frames).map(({ status }) => status);
  expect(statuses).toEqual(['verified', 'duplicate', 'duplicate']);
});
