/**
 * Constants of the evidence formats. Players have stored frames in these formats, and open reports contain them. A
 * change needs a new version, and the old one must remain readable.
 */
export const EVIDENCE_FRAME_MAGIC = 'QLEV';
export const EVIDENCE_BUNDLE_MAGIC = 'QLEB';
export const EVIDENCE_FORMAT_VERSION = 1;

const MAGIC_BYTES = 4;
/** Position of the version byte in both formats. */
export const VERSION_OFFSET = MAGIC_BYTES;
/** Magic and version, with which both formats start. */
export const PREAMBLE_BYTES = MAGIC_BYTES + 1;

export const KEY_ID_BYTES = 8;
export const X25519_KEY_BYTES = 32;
export const GCM_IV_BYTES = 12;
/** Also the minimum length of the ciphertext. */
export const GCM_TAG_BYTES = 16;

/** Length of the authenticated data: the header up to the length of the ciphertext. */
export const ENVELOPE_AAD_BYTES = PREAMBLE_BYTES + KEY_ID_BYTES + X25519_KEY_BYTES + GCM_IV_BYTES;
export const ENVELOPE_HEADER_BYTES = ENVELOPE_AAD_BYTES + 4;

export const GAME_ID_CHARS = 36;
export const BUNDLE_HEADER_BYTES = PREAMBLE_BYTES + GAME_ID_CHARS + 2;

/** Maximum size of the JSON header inside the encrypted frame. */
export const FRAME_HEADER_MAX = 1024;
export const FRAME_LABEL_MAX = 64;
