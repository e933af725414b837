/*
 * Builds one envelope of the smallest valid size and derives the broken ones from it. Each broken
 * copy differs in one respect, so the expected error can be tied to a single check of the parser.
 */
import { expect, test } from 'vitest';
import { concatBytes, uint32Bytes } from './bytes';
import { encodeFrameEnvelope, parseFrameEnvelope } from './frame-envelope';

const keyId = Uint8Array.of(0, 1, 2, 3, 4, 5, 6, 255);
/**
 * A different fill value for each field reveals swapped or shifted offsets.
 */
const ephPub = new Uint8Array(32).fill(7);
const nonce = new Uint8Array(12).fill(8);
const ciphertext = new Uint8Array(16).fill(9);
const envelope = encodeFrameEnvelope(keyId, ephPub, nonce, ciphertext);

/**
 * Works on a copy, so the shared envelope stays intact for the other cases.
 */
function changed(offset: number, ...bytes: number[]) {
  const copy = envelope.slice();
  copy.set(bytes, offset);
  return copy;
}

test('an envelope of the minimum size can be parsed', () => {
  // 57 authenticated bytes, 4 for the length and 16 of ciphertext.
  expect(envelope).toHaveLength(77);
  expect(parseFrameEnvelope(envelope)).toEqual({
    ok: true,
    value: { keyId, keyIdHex: '00010203040506ff', ephPub, nonce, ciphertext, aad: envelope.slice(0, 57) },
  });
});

// Offset 4 is the version and offset 57 the stated ciphertext length. With 16 bytes present, 15 is
// below the minimum and 17 claims a byte that isn't there.
test.each([
  { error: 'not_bytes', bytes: [...envelope] },
  { error: 'frame_too_large', bytes: new Uint8Array(1_048_577) },
  { error: 'envelope_truncated', bytes: envelope.slice(0, 76) },
  { error: 'bad_magic', bytes: changed(0, 0) },
  { error: 'bad_version', bytes: changed(4, 2) },
  { error: 'ciphertext_too_short', bytes: changed(57, ...uint32Bytes(15)) },
  { error: 'envelope_truncated', bytes: changed(57, ...uint32Bytes(17)) },
  { error: 'trailing_bytes', bytes: concatBytes(envelope, [0]) },
])('returns the error $error', ({ error, bytes }) => {
  expect(parseFrameEnvelope(bytes)).toEqual({ ok: false, error });
});

test('fields with a wrong length are rejected', () => {
  const keyError = new RangeError('bad keyId/ephPub length');
  const cipherError = new RangeError('bad nonce/ciphertext length');
  expect(() => encodeFrameEnvelope(keyId.slice(1), ephPub, nonce, ciphertext)).toThrow(keyError);
  expect(() => encodeFrameEnvelope(keyId, ephPub, nonce, ciphertext.slice(1))).toThrow(cipherError);
});
