/*
 * Checks the frame content in both directions. Writing must throw for each invalid field, while
 * reading must return a specific code. The reading cases assemble their bytes by hand, because the
 * encoder refuses to produce invalid ones.
 */
import { describe, expect, test } from 'vitest';
import { concatBytes, uint16Bytes, utf8Bytes } from './bytes';
import { decodeFramePlaintext, encodeFramePlaintext, type FramePlaintextHeader } from './frame-plaintext';

/**
 * Only the first three bytes and the minimum length of four are checked, so the rest can be
 * arbitrary.
 */
const jpeg = Uint8Array.of(0xff, 0xd8, 0xff, 0xe0, 1, 2, 3);
const header: FramePlaintextHeader = {
  v: 1,
  gameId: '0A1b2c3d-0000-4000-8000-00000000abcd',
  seq: 0,
  capturedAt: 1_700_000_000_000,
  label: 'auto',
};

test('a decoded frame equals the encoded one', () => {
  expect(decodeFramePlaintext(encodeFramePlaintext(header, jpeg))).toEqual({
    ok: true,
    value: { header, jpeg },
  });
});

test.each([
  { change: { gameId: 'game' }, message: 'bad frame header' },
  { change: { seq: -1 }, message: 'bad seq' },
  { change: { capturedAt: Number.NaN }, message: 'bad capturedAt' },
  { change: { label: 'x'.repeat(65) }, message: 'bad label' },
])('refuses to write $message', ({ change, message }) => {
  // The change replaces a single valid field, so no other check can cause the error.
  expect(() => encodeFramePlaintext({ ...header, ...change }, jpeg)).toThrow(new RangeError(message));
});

test("refuses to write a picture that isn't a JPEG", () => {
  expect(() => encodeFramePlaintext(header, utf8Bytes('<svg/>'))).toThrow(new RangeError('not a jpeg'));
});

describe('reading', () => {
  // The prefix counts encoded bytes, not characters. An empty text therefore gives a length of 0,
  // which is refused.
  const frame = (text: string, image = jpeg) =>
    concatBytes(uint16Bytes(utf8Bytes(text).length), utf8Bytes(text), image);
  const withHeader = (change: object) => frame(JSON.stringify({ ...header, ...change }));
  // JSON allows trailing spaces, so padding changes the length of the header but not its content.
  const padded = (length: number) => frame(JSON.stringify(header).padEnd(length));

  test('accepts a header of up to 1024 bytes', () => {
    expect(decodeFramePlaintext(padded(1024)).ok).toBe(true);
    // The 1025 bytes are all present and are valid JSON, so only the limit can refuse them.
    expect(decodeFramePlaintext(padded(1025))).toEqual({ ok: false, error: 'bad_header_len' });
  });

  // In the truncated case the prefix states 200 bytes, so the header would end at 202, but only
  // 150 bytes are left. `null` is valid JSON but not a record, hence a different error from `{`.
  test.each([
    { error: 'too_short', bytes: Uint8Array.of(1) },
    { error: 'too_short', bytes: 'text' },
    { error: 'bad_header_len', bytes: frame('') },
    { error: 'header_truncated', bytes: padded(200).slice(0, 150) },
    { error: 'bad_header_json', bytes: frame('{') },
    { error: 'bad_header', bytes: frame('null') },
    { error: 'bad_version', bytes: withHeader({ v: 2 }) },
    { error: 'bad_game_id', bytes: withHeader({ gameId: 'game' }) },
    { error: 'bad_seq', bytes: withHeader({ seq: 1.5 }) },
    { error: 'bad_captured_at', bytes: withHeader({ capturedAt: 'now' }) },
    { error: 'bad_label', bytes: withHeader({ label: 'x'.repeat(65) }) },
    { error: 'not_jpeg', bytes: frame(JSON.stringify(header), utf8Bytes('<svg/>')) },
  ])('returns the error $error', ({ error, bytes }) => {
    expect(decodeFramePlaintext(bytes)).toEqual({ ok: false, error });
  });
});
