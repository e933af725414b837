/**
 * The fixed numbers of the evidence formats. Frames that players have stored and reports that are still open depend
 * on them: whatever changes needs a new version beside the old one.
 */
export const EVIDENCE_FRAME_MAGIC = 'QLEV';
export const EVIDENCE_BUNDLE_MAGIC = 'QLEB';
export const EVIDENCE_FORMAT_VERSION = 1;

const MAGIC_BYTES = 4;
/** Where the version byte stands in an envelope and in a bundle. */
export const VERSION_OFFSET = MAGIC_BYTES;
/** Magic and version, which both formats begin with. */
export const PREAMBLE_BYTES = MAGIC_BYTES + 1;

export const KEY_ID_BYTES = 8;
export const X25519_KEY_BYTES = 32;
export const GCM_IV_BYTES = 12;
/** Also the shortest valid ciphertext. */
export const GCM_TAG_BYTES = 16;

/** What the frame's cipher authenticates beside the plaintext: all of the header before the ciphertext's length. */
export const ENVELOPE_AAD_BYTES = PREAMBLE_BYTES + KEY_ID_BYTES + X25519_KEY_BYTES + GCM_IV_BYTES;
export const ENVELOPE_HEADER_BYTES = ENVELOPE_AAD_BYTES + 4;

export const GAME_ID_CHARS = 36;
export const BUNDLE_HEADER_BYTES = PREAMBLE_BYTES + GAME_ID_CHARS + 2;

/** Bytes of the JSON header in a frame's plaintext. */
export const FRAME_HEADER_MAX = 1024;
export const FRAME_LABEL_MAX = 64;
