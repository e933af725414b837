import type { Bytes } from '#shared/evidence/bytes';
import { sha256Hex } from '#shared/evidence/crypto';
import { encodeFramePlaintext, type FramePlaintextHeader } from '#shared/evidence/frame-plaintext';
import { FRAME_MAX_BYTES } from '#shared/evidence/limits';
import { sealFrame } from '#shared/evidence/seal';
import type { CapturedPage, JpegOptions } from '../platform/platform';
import type { SealingKey } from './evidence-keys';

const FRAME_WIDTH_MAX = 1280;
const JPEG_QUALITY = 60;

const FRAME_JPEG: JpegOptions = { quality: JPEG_QUALITY, maxWidth: FRAME_WIDTH_MAX };
const SMALLER_JPEG: JpegOptions = { ...FRAME_JPEG, quality: JPEG_QUALITY / 2 };

interface Picture {
  jpeg: Bytes;
  sha256: string;
}

/** A captured page, encoded before its turn to be stored so that others needn't wait for it. */
export interface Shot {
  picture: Picture;
  /** The same again, for when the first one doesn't fit into an envelope. */
  encodeSmaller(): Promise<Picture>;
}

/** Answers null when there is nothing to see. */
export async function takeShot(
  capturePage: (options: JpegOptions) => Promise<CapturedPage>,
  timeoutMs: number,
): Promise<Shot | null> {
  const page = await withTimeout(capturePage(FRAME_JPEG), timeoutMs);
  if (page.isEmpty) return null;
  const encode = async (options: JpegOptions) => {
    const jpeg = new Uint8Array(await withTimeout(page.toJpeg(options), timeoutMs));
    return { jpeg, sha256: await sha256Hex(jpeg) };
  };
  return { picture: await encode(FRAME_JPEG), encodeSmaller: () => encode(SMALLER_JPEG) };
}

export async function sealShot(
  { picture, encodeSmaller }: Shot,
  header: FramePlaintextHeader,
  key: SealingKey,
): Promise<{ envelope: Bytes; sha256: string }> {
  for (const encode of [() => picture, encodeSmaller]) {
    const { jpeg, sha256 } = await encode();
    const envelope = await sealFrame(key.publicKey, key.keyId, encodeFramePlaintext(header, jpeg));
    if (envelope.length <= FRAME_MAX_BYTES) return { envelope, sha256 };
  }
  throw new Error('The picture is too large');
}

/** The browser may hang, and a frame that waits for it would keep all others from their turn. */
function withTimeout<T>(work: Promise<T>, milliseconds: number): Promise<T> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(new Error('capture timeout')), milliseconds);
    work.then(resolve, reject).finally(() => clearTimeout(timer));
  });
}
