/*
 * Packs a JSON header and a JPEG into the bytes that get encrypted, and unpacks them again. The
 * layout is a two-byte header length, the header and then the picture, which runs to the end. Both
 * directions share the same field checks, so what the encoder accepts the decoder accepts too. The
 * encoder throws on bad input, whereas the decoder returns the code of the first problem it meets.
 */
import { isUuid } from '#shared/lib/ids';
import { isWholeNumber } from '#shared/lib/numbers';
import { isRecord } from '#shared/lib/records';
import {
  type Bytes,
  concatBytes,
  copyBytes,
  isJpeg,
  parseJsonBytes,
  readUint16,
  uint16Bytes,
  utf8Bytes,
} from './bytes';
import { EVIDENCE_FORMAT_VERSION, FRAME_HEADER_MAX, FRAME_LABEL_MAX } from './format';
import { fault, type ReadResult } from './read-result';

export interface FramePlaintextHeader {
  v: typeof EVIDENCE_FORMAT_VERSION;
  gameId: string;
  /** Number of the frame in its game, starting at 0. */
  seq: number;
  /** Milliseconds since the epoch. */
  capturedAt: number;
  label: string;
}

/** The decrypted content of an envelope. */
export interface DecodedFramePlaintext {
  header: FramePlaintextHeader;
  jpeg: Bytes;
}

export type PlaintextFault =
  | 'too_short'
  | 'bad_header_len'
  | 'header_truncated'
  | 'bad_header_json'
  | 'bad_header'
  | 'bad_version'
  | 'bad_game_id'
  | 'bad_seq'
  | 'bad_captured_at'
  | 'bad_label'
  | 'not_jpeg';

const LENGTH_BYTES = 2;

function isSeq(value: unknown): value is number {
  return isWholeNumber(value) && value >= 0;
}

function isTime(value: unknown): value is number {
  // `isFinite` excludes NaN and the infinities, which JSON would turn into null. Fractions and
  // negative times pass.
  return typeof value === 'number' && Number.isFinite(value);
}

function isLabel(value: unknown): value is string {
  // Counts UTF-16 units, so the label can take more than 64 bytes in the header. An empty label is
  // allowed.
  return typeof value === 'string' && value.length <= FRAME_LABEL_MAX;
}

export function encodeFramePlaintext(header: FramePlaintextHeader, jpeg: Uint8Array): Bytes {
  const { gameId, seq, capturedAt, label } = header;
  if (!isUuid(gameId)) throw new RangeError('bad frame header');
  if (!isSeq(seq)) throw new RangeError('bad seq');
  if (!isTime(capturedAt)) throw new RangeError('bad capturedAt');
  if (!isLabel(label)) throw new RangeError('bad label');
  if (!isJpeg(jpeg)) throw new RangeError('not a jpeg');
  // Lists the fields one by one, so extra properties of the caller's object aren't written. The
  // version comes from the constant, not from `header.v`.
  const json = utf8Bytes(JSON.stringify({ v: EVIDENCE_FORMAT_VERSION, gameId, seq, capturedAt, label }));
  if (json.length > FRAME_HEADER_MAX) throw new RangeError('header too large');
  return concatBytes(uint16Bytes(json.length), json, jpeg);
}

export function decodeFramePlaintext(bytes: unknown): ReadResult<DecodedFramePlaintext, PlaintextFault> {
  if (!(bytes instanceof Uint8Array) || bytes.length < LENGTH_BYTES) return fault('too_short');
  const headerLength = readUint16(bytes, 0);
  // With a header of 120 bytes, the picture starts at 122.
  const jpegOffset = LENGTH_BYTES + headerLength;
  if (headerLength === 0 || headerLength > FRAME_HEADER_MAX) return fault('bad_header_len');
  // `subarray` would silently shorten the range, and the cut header would then be reported as bad
  // JSON. Equality passes here, but leaves an empty picture that fails as `not_jpeg`.
  if (jpegOffset > bytes.length) return fault('header_truncated');

  const header = readHeader(bytes.subarray(LENGTH_BYTES, jpegOffset));
  if (!header.ok) return header;
  // A copy, so the picture doesn't share memory with the decrypted input.
  const jpeg = copyBytes(bytes, jpegOffset);
  return isJpeg(jpeg) ? { ok: true, value: { header: header.value, jpeg } } : fault('not_jpeg');
}

function readHeader(bytes: Uint8Array): ReadResult<FramePlaintextHeader, PlaintextFault> {
  const header = parseJsonBytes(bytes);
  // Covers invalid UTF-8 as well as invalid JSON.
  if (header === undefined) return fault('bad_header_json');
  if (!isRecord(header)) return fault('bad_header');
  const { v, gameId, seq, capturedAt, label } = header;
  if (v !== EVIDENCE_FORMAT_VERSION) return fault('bad_version');
  if (!isUuid(gameId)) return fault('bad_game_id');
  if (!isSeq(seq)) return fault('bad_seq');
  if (!isTime(capturedAt)) return fault('bad_captured_at');
  if (!isLabel(label)) return fault('bad_label');
  // Builds a new object, which drops unknown fields.
  return { ok: true, value: { v, gameId, seq, capturedAt, label } };
}
