/*
 * Writes and reads the binary envelope around an encrypted frame, without encrypting or decrypting
 * anything itself. Writing joins the authenticated header, the ciphertext length and the
 * ciphertext. Reading first runs all structural checks and then cuts the bytes at fixed offsets,
 * so the parts are only meaningful once the checks have passed. Malformed input is reported as an
 * error code when reading, but as an exception when writing.
 */
import {
  type Bytes,
  bytesToHex,
  concatBytes,
  copyBytes,
  hasMagic,
  readUint32,
  uint32Bytes,
  utf8Bytes,
} from './bytes';
import {
  ENVELOPE_AAD_BYTES,
  ENVELOPE_HEADER_BYTES,
  EVIDENCE_FORMAT_VERSION,
  EVIDENCE_FRAME_MAGIC,
  GCM_IV_BYTES,
  GCM_TAG_BYTES,
  KEY_ID_BYTES,
  PREAMBLE_BYTES,
  VERSION_OFFSET,
  X25519_KEY_BYTES,
} from './format';
import { FRAME_MAX_BYTES } from './limits';
import { fault, type ReadResult } from './read-result';

/** The parts of an encrypted frame. */
export interface ParsedFrameEnvelope {
  keyId: Bytes;
  keyIdHex: string;
  /** The sender's ephemeral public key, generated for this frame only. */
  ephPub: Bytes;
  nonce: Bytes;
  /** Includes the authentication tag at its end. */
  ciphertext: Bytes;
  /** The additional authenticated data. */
  aad: Bytes;
}

export type EnvelopeFault =
  | 'not_bytes'
  | 'frame_too_large'
  | 'envelope_truncated'
  | 'bad_magic'
  | 'bad_version'
  | 'ciphertext_too_short'
  | 'trailing_bytes';

/**
 * 5 + 8 = 13, and the nonce follows at 13 + 32 = 45.
 */
const EPHEMERAL_KEY_OFFSET = PREAMBLE_BYTES + KEY_ID_BYTES;
const NONCE_OFFSET = EPHEMERAL_KEY_OFFSET + X25519_KEY_BYTES;

/** The authenticated start of the envelope, which is needed to encrypt the frame. */
export function envelopeAad(keyId: Bytes, ephemeralPublicKey: Bytes, nonce: Bytes): Bytes {
  const magic = utf8Bytes(EVIDENCE_FRAME_MAGIC);
  // The fields have fixed lengths and no separators, so their order here must match the offsets in
  // `envelopeParts`. Otherwise the header would be read back wrongly.
  return concatBytes(magic, [EVIDENCE_FORMAT_VERSION], keyId, ephemeralPublicKey, nonce);
}

export function encodeFrameEnvelope(
  keyId: Bytes,
  ephemeralPublicKey: Bytes,
  nonce: Bytes,
  ciphertext: Bytes,
): Bytes {
  // `envelopeAad` doesn't check lengths. A key id that is one byte short would shift all later
  // fields.
  if (keyId.length !== KEY_ID_BYTES || ephemeralPublicKey.length !== X25519_KEY_BYTES) {
    throw new RangeError('bad keyId/ephPub length');
  }
  if (nonce.length !== GCM_IV_BYTES || ciphertext.length < GCM_TAG_BYTES) {
    throw new RangeError('bad nonce/ciphertext length');
  }
  const aad = envelopeAad(keyId, ephemeralPublicKey, nonce);
  return concatBytes(aad, uint32Bytes(ciphertext.length), ciphertext);
}

/** Checks an envelope without parsing it. Returns null if it is valid. */
export function envelopeFault(bytes: Uint8Array): EnvelopeFault | null {
  if (bytes.length > FRAME_MAX_BYTES) return 'frame_too_large';
  // At least 61 + 16 = 77 bytes. This check must precede the reads below, since reading the length
  // at offset 57 throws if the bytes end too early.
  if (bytes.length < ENVELOPE_HEADER_BYTES + GCM_TAG_BYTES) return 'envelope_truncated';
  if (!hasMagic(bytes, EVIDENCE_FRAME_MAGIC)) return 'bad_magic';
  if (bytes[VERSION_OFFSET] !== EVIDENCE_FORMAT_VERSION) return 'bad_version';

  const statedLength = readUint32(bytes, ENVELOPE_AAD_BYTES);
  const length = bytes.length - ENVELOPE_HEADER_BYTES;
  if (statedLength < GCM_TAG_BYTES) return 'ciphertext_too_short';
  // The stated length has to match exactly. If 20 bytes follow the header, 21 means truncated and
  // 19 means trailing bytes.
  if (statedLength > length) return 'envelope_truncated';
  return statedLength < length ? 'trailing_bytes' : null;
}

/** The parts of a valid envelope, as views of the same memory. */
export function envelopeParts(bytes: Bytes): Omit<ParsedFrameEnvelope, 'keyIdHex'> {
  // Nothing is checked here. Short input would give short or empty parts instead of an error, so
  // call `envelopeFault` first.
  return {
    keyId: bytes.subarray(PREAMBLE_BYTES, EPHEMERAL_KEY_OFFSET),
    ephPub: bytes.subarray(EPHEMERAL_KEY_OFFSET, NONCE_OFFSET),
    nonce: bytes.subarray(NONCE_OFFSET, ENVELOPE_AAD_BYTES),
    ciphertext: bytes.subarray(ENVELOPE_HEADER_BYTES),
    aad: bytes.subarray(0, ENVELOPE_AAD_BYTES),
  };
}

export function parseFrameEnvelope(bytes: unknown): ReadResult<ParsedFrameEnvelope, EnvelopeFault> {
  if (!(bytes instanceof Uint8Array)) return fault('not_bytes');
  const problem = envelopeFault(bytes);
  if (problem) return fault(problem);
  // The parts are views, so the copy keeps them unaffected when the caller later changes or reuses
  // its buffer.
  const parts = envelopeParts(copyBytes(bytes, 0));
  return { ok: true, value: { ...parts, keyIdHex: bytesToHex(parts.keyId) } };
}
