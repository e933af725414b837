/*
 * Writes and reads the binary container that holds the encrypted frames of one game. A fixed
 * header with magic, version, game id and frame count is followed by the frames, each after its
 * length. `encodeBundle` throws if its input breaks a limit, while `parseContainer` accepts any
 * value and returns a fault instead. Both apply the same limits, so the size rules can't drift
 * apart.
 */
import { isUuid } from '#shared/lib/ids';
import {
  type Bytes,
  concatBytes,
  copyBytes,
  hasMagic,
  latin1Text,
  readUint16,
  readUint32,
  uint16Bytes,
  uint32Bytes,
  utf8Bytes,
} from './bytes';
import {
  BUNDLE_HEADER_BYTES,
  EVIDENCE_BUNDLE_MAGIC,
  EVIDENCE_FORMAT_VERSION,
  GAME_ID_CHARS,
  PREAMBLE_BYTES,
  VERSION_OFFSET,
} from './format';
import { type EnvelopeFault, envelopeFault } from './frame-envelope';
import { BUNDLE_MAX_BYTES, BUNDLE_MAX_FRAMES, FRAME_MAX_BYTES } from './limits';
import { fault, type ReadResult } from './read-result';

/** The frames of one game that are uploaded for a report. Each is still encrypted. */
export interface EvidenceBundle {
  gameId: string;
  /**
   * In file order. Parsed frames are copies that don't keep the input's memory in use.
   */
  frames: Bytes[];
}

export type BundleFault =
  | 'not_bytes'
  | 'bundle_too_large'
  | 'container_truncated'
  | 'bad_magic'
  | 'bad_version'
  | 'bad_game_id'
  | 'too_many_frames'
  | 'frame_too_large'
  | `bad_frame:${EnvelopeFault}`
  | 'trailing_bytes';

/**
 * The count follows the 36 characters of the game id, at byte 41.
 */
const FRAME_COUNT_OFFSET = PREAMBLE_BYTES + GAME_ID_CHARS;
/** Size of the length field before each frame. */
export const FRAME_LENGTH_BYTES = 4;

/** Doesn't check the content of the frames: `parseContainer` does. */
export function encodeBundle(gameId: string, frames: readonly Uint8Array[]): Bytes {
  if (!isUuid(gameId)) throw new RangeError('gameId must be a UUID');
  if (frames.length > BUNDLE_MAX_FRAMES) throw new RangeError('too many frames');
  if (frames.some(({ length }) => length > FRAME_MAX_BYTES)) throw new RangeError('frame too large');
  // Starts from the header size and adds 4 bytes per frame for its length, so the total is known
  // before anything is joined.
  const size = frames.reduce((sum, frame) => sum + FRAME_LENGTH_BYTES + frame.length, BUNDLE_HEADER_BYTES);
  if (size > BUNDLE_MAX_BYTES) throw new RangeError('bundle too large');
  return concatBytes(
    utf8Bytes(EVIDENCE_BUNDLE_MAGIC),
    [EVIDENCE_FORMAT_VERSION],
    utf8Bytes(gameId),
    uint16Bytes(frames.length),
    ...frames.flatMap((frame) => [uint32Bytes(frame.length), frame]),
  );
}

export function parseContainer(bytes: unknown): ReadResult<EvidenceBundle, BundleFault> {
  if (!(bytes instanceof Uint8Array)) return fault('not_bytes');
  if (bytes.length > BUNDLE_MAX_BYTES) return fault('bundle_too_large');
  // Must precede the header reads below, which rely on all of these bytes being there.
  if (bytes.length < BUNDLE_HEADER_BYTES) return fault('container_truncated');
  if (!hasMagic(bytes, EVIDENCE_BUNDLE_MAGIC)) return fault('bad_magic');
  if (bytes[VERSION_OFFSET] !== EVIDENCE_FORMAT_VERSION) return fault('bad_version');
  const gameId = latin1Text(bytes, PREAMBLE_BYTES, GAME_ID_CHARS);
  if (!isUuid(gameId)) return fault('bad_game_id');
  const frameCount = readUint16(bytes, FRAME_COUNT_OFFSET);
  if (frameCount > BUNDLE_MAX_FRAMES) return fault('too_many_frames');

  const frames: Bytes[] = [];
  // A view that moves forward past each frame, so the remaining bytes aren't copied every time.
  let rest = bytes.subarray(BUNDLE_HEADER_BYTES);
  while (frames.length < frameCount) {
    const frame = readFirstFrame(rest);
    if (!frame.ok) return frame;
    frames.push(frame.value);
    rest = rest.subarray(FRAME_LENGTH_BYTES + frame.value.length);
  }
  // The declared frames must fill the file exactly; one extra byte makes the whole bundle invalid.
  return rest.length === 0 ? { ok: true, value: { gameId, frames } } : fault('trailing_bytes');
}

function readFirstFrame(records: Uint8Array): ReadResult<Bytes, BundleFault> {
  if (records.length < FRAME_LENGTH_BYTES) return fault('container_truncated');
  const length = readUint32(records, 0);
  // Checked before the remaining size, so an excessive length is named as such even if the file
  // also ends too early.
  if (length > FRAME_MAX_BYTES) return fault('frame_too_large');
  // The length comes from the file and may point past its end, so it is compared with what is left
  // before copying.
  if (length > records.length - FRAME_LENGTH_BYTES) return fault('container_truncated');
  const frame = copyBytes(records, FRAME_LENGTH_BYTES, FRAME_LENGTH_BYTES + length);
  const problem = envelopeFault(frame);
  return problem ? fault(`bad_frame:${problem}`) : { ok: true, value: frame };
}
