/*
 * Writes bundles with `encodeBundle` and reads them back with `parseContainer`, then checks the
 * limits of the writer and the errors of the reader. Most broken inputs are cut or patched from
 * the one valid `bundle`, so each differs from it in a single place.
 */
import { expect, test } from 'vitest';
import { encodeBundle, parseContainer } from './bundle';
import { concatBytes, uint16Bytes, uint32Bytes, utf8Bytes } from './bytes';
import { encodeFrameEnvelope } from './frame-envelope';

/**
 * Mixes upper and lower case, so a change of case while writing or reading would show.
 */
const gameId = '0A1b2c3d-0000-4000-8000-00000000abcd';
const frameOf = (ciphertextLength: number) =>
  encodeFrameEnvelope(
    new Uint8Array(8),
    new Uint8Array(32),
    new Uint8Array(12),
    new Uint8Array(ciphertextLength),
  );
const frames = [frameOf(16), frameOf(20)];
const bundle = encodeBundle(gameId, frames);

test('a parsed bundle equals the written one, including the case of its game id', () => {
  expect(parseContainer(bundle)).toEqual({ ok: true, value: { gameId, frames } });
});

test("parsed frames don't change with the original bytes", () => {
  // The `slice` of a Buffer shares its memory, unlike that of a plain Uint8Array. Clearing the
  // file therefore reveals frames that are only views of it.
  const file = Buffer.from(bundle);
  const content = parseContainer(file);
  file.fill(0);
  expect(content).toEqual({ ok: true, value: { gameId, frames } });
});

test('a bundle may be empty', () => {
  const empty = encodeBundle(gameId, []);
  // 4 bytes of magic, 1 for the version, 36 for the game id and 2 for the frame count.
  expect(empty).toHaveLength(43);
  expect(parseContainer(empty)).toEqual({ ok: true, value: { gameId, frames: [] } });
});

// In the last case the frames alone take 25 × 1,048,576 = 26,214,400 bytes. The length fields and
// the header bring that to 26,214,543, which is over the limit although each frame is allowed.
test.each([
  { message: 'gameId must be a UUID', game: 'game', content: frames },
  { message: 'too many frames', game: gameId, content: Array(121).fill(frames[0]) },
  { message: 'frame too large', game: gameId, content: [new Uint8Array(1_048_577)] },
  { message: 'bundle too large', game: gameId, content: Array(25).fill(new Uint8Array(1_048_576)) },
])('refuses to write: $message', ({ message, game, content }) => {
  expect(() => encodeBundle(game, content)).toThrow(new RangeError(message));
});

// Three cuts are reported as truncated: 42 bytes lack the end of the header, 45 end inside the
// first length field, and the last lacks one byte of the final frame. The 77 zero bytes can be
// written as a frame because only the parser checks envelopes.
test.each([
  { error: 'not_bytes', bytes: 'QLEB' },
  { error: 'bundle_too_large', bytes: new Uint8Array(26_214_401) },
  { error: 'container_truncated', bytes: bundle.slice(0, 42) },
  { error: 'bad_magic', bytes: concatBytes(utf8Bytes('QLEV'), bundle.slice(4)) },
  { error: 'bad_version', bytes: concatBytes(bundle.slice(0, 4), [2], bundle.slice(5)) },
  { error: 'bad_game_id', bytes: concatBytes(bundle.slice(0, 5), [0], bundle.slice(6)) },
  {
    error: 'too_many_frames',
    bytes: concatBytes(bundle.slice(0, 41), uint16Bytes(121), bundle.slice(43)),
  },
  { error: 'container_truncated', bytes: bundle.slice(0, 45) },
  {
    error: 'frame_too_large',
    bytes: concatBytes(bundle.slice(0, 43), uint32Bytes(1_048_577), bundle.slice(47)),
  },
  { error: 'container_truncated', bytes: bundle.slice(0, -1) },
  { error: 'bad_frame:bad_magic', bytes: encodeBundle(gameId, [frameOf(16), new Uint8Array(77)]) },
  { error: 'trailing_bytes', bytes: concatBytes(bundle, [0]) },
])('returns the error $error', ({ error, bytes }) => {
  expect(parseContainer(bytes)).toEqual({ ok: false, error });
});
