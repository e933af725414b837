import type { CapturedPage, JpegOptions } from '../platform';
import { evaluateApart, type Page, visiblePart } from './page';

/** Works on a picture where a codec is at hand: in the page, apart from its own scripts. */
const RECOMPRESS = `async (jpeg, { quality, maxWidth }) => {
  const picture = await createImageBitmap(new Blob([Uint8Array.fromBase64(jpeg)]));
  const scale = Math.min(1, maxWidth / picture.width);
  const canvas = new OffscreenCanvas(Math.round(picture.width * scale), Math.round(picture.height * scale));
  canvas.getContext('2d').drawImage(picture, 0, 0, canvas.width, canvas.height);
  const blob = await canvas.convertToBlob({ type: 'image/jpeg', quality: quality / 100 });
  return new Uint8Array(await blob.arrayBuffer()).toBase64();
}`;

/**
 * Captures what the window shows, at its own size: the browser would scale the page itself for that moment, and the
 * players would see their table jump.
 */
export async function capturePage(page: Page, options: JpegOptions): Promise<CapturedPage> {
  const { screenWidth, ...clip } = await visiblePart(page);
  if (clip.width === 0 || clip.height === 0) return { isEmpty: true, toJpeg: async () => new Uint8Array() };

  const { data } = await page.session.send('Page.captureScreenshot', {
    format: 'jpeg',
    quality: options.quality,
    clip: { ...clip, scale: 1 },
  });
  return {
    isEmpty: false,
    async toJpeg({ quality, maxWidth }) {
      const isAsCaptured = quality === options.quality && screenWidth <= maxWidth;
      const jpeg = isAsCaptured
        ? data
        : await evaluateApart(page, `(${RECOMPRESS})('${data}', ${JSON.stringify({ quality, maxWidth })})`);
      return Buffer.from(String(jpeg), 'base64');
    },
  };
}
