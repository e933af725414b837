import { parseContainer } from './bundle';
import { isJpeg } from './bytes';
import { sha256Hex } from './crypto';
import { decodeFramePlaintext } from './frame-plaintext';
import { matchFrames } from './receipts';
import { openFrame } from './seal';
import { unwrapPrivateKey } from './wrapped-key';

/** Installed as `QLMR.evidenceCore`, for the evidence viewer. */
export const evidenceCoreModule = {
  decodeFramePlaintext,
  isJpeg,
  matchFrames,
  openFrame,
  parseContainer,
  sha256Hex,
  unwrapPrivateKey,
};
