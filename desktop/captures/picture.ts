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

/** A captured page, encoded before it waits for its turn in the store, so that it doesn't delay other frames. */
export interface Shot {
  picture: Picture;
  /** Encodes the page with a lower quality, for when `picture` exceeds the maximum size of a frame. */
  encodeSmaller(): Promise<Picture>;
}

/** Returns null if the page shows nothing. */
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

/** The browser may hang, and all later frames would have to wait. */
function withTimeout<T>(work: Promise<T>, milliseconds: number): Promise<T> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(new Error('capture timeout')), milliseconds);
    work.then(resolve, reject).finally(() => clearTimeout(timer));
  });
}
