import { parseContainer } from './bundle';
import { isJpeg } from './bytes';
import { sha256Hex } from './crypto';
import { decodeFramePlaintext } from './frame-plaintext';
import { matchFrames } from './receipts';
import { openFrame } from './seal';
import { unwrapPrivateKey } from './wrapped-key';

/** What the evidence viewer finds on the `QLMR` namespace, as `evidenceCore`. */
export const evidenceCoreModule = {
  decodeFramePlaintext,
  isJpeg,
  matchFrames,
  openFrame,
  parseContainer,
  sha256Hex,
  unwrapPrivateKey,
};
