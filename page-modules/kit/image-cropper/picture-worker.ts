/*
 * Decodes one picture and cuts scaled sections out of it. A `Blob` message stores the decoded
 * bitmap and is answered with its size and a preview; a `Cut` message draws from that stored
 * bitmap, so it must come after the first answer. A failure is answered with null, which
 * `pictureFile` turns into a rejection.
 */
import type { Cut, OpenedPicture } from './picture';

/** Maximum width and height of the preview: enough for the largest zoom. */
const PREVIEW_MAX = 2048;
const QUALITY = 0.9;

let photo: ImageBitmap | undefined;

async function open(file: Blob): Promise<OpenedPicture> {
  photo = await createImageBitmap(file);
  const { width, height } = photo;
  // A 4096 × 1024 photo gets scale 0.5 and a 2048 × 512 preview; `Math.min` keeps smaller photos
  // from being enlarged.
  const scale = Math.min(1, PREVIEW_MAX / Math.max(width, height));
  const preview = await cut({
    rect: { sx: 0, sy: 0, sw: width, sh: height },
    width: Math.max(1, Math.round(width * scale)),
    height: Math.max(1, Math.round(height * scale)),
  });
  return { width, height, preview };
}

function cut({ rect: { sx, sy, sw, sh }, width, height }: Cut): Promise<Blob> {
  const canvas = new OffscreenCanvas(width, height);
  const surface = canvas.getContext('2d');
  if (!photo || !surface) throw new Error('The worker was asked to cut before it has decoded a picture');
  surface.imageSmoothingQuality = 'high';
  surface.drawImage(photo, sx, sy, sw, sh, 0, 0, width, height);
  // Browsers that can't encode WebP return a PNG instead.
  return canvas.convertToBlob({ type: 'image/webp', quality: QUALITY });
}

addEventListener('message', async ({ data }: MessageEvent<Blob | Cut>) => {
  try {
    postMessage(await (data instanceof Blob ? open(data) : cut(data)));
  } catch {
    postMessage(null);
  }
});
