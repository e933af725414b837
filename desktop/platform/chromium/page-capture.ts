import { setTimeout as wait } from 'node:timers/promises';
import type { CapturedPage, JpegOptions } from '../platform';
import { evaluateApart, type Page, visibleSize } from './page';
import type { Session } from './session';

/** Scales and encodes a picture in the page, because Node has no image codec. Runs in an isolated world. */
const RECOMPRESS = `async (jpeg, { quality, maxWidth }) => {
  const picture = await createImageBitmap(new Blob([Uint8Array.fromBase64(jpeg)]));
  const scale = Math.min(1, maxWidth / picture.width);
  const canvas = new OffscreenCanvas(Math.round(picture.width * scale), Math.round(picture.height * scale));
  canvas.getContext('2d').drawImage(picture, 0, 0, canvas.width, canvas.height);
  const blob = await canvas.convertToBlob({ type: 'image/jpeg', quality: quality / 100 });
  return new Uint8Array(await blob.arrayBuffer()).toBase64();
}`;

/** Much longer than a frame takes. Later captures must not wait for ever. */
const PATIENCE_MS = 5000;

/**
 * Captures the window through the browser's screencast, which scales and encodes a copy of the last frame. A screenshot
 * would trigger a new layout, and the players' videos would freeze for a moment. Only one screencast per page is
 * possible at a time, so captures are queued.
 */
export function pageCapture(page: Page): (options: JpegOptions) => Promise<CapturedPage> {
  let last: Promise<unknown> = Promise.resolve();
  return (options) => {
    const captured = last.then(() => capturePage(page, options));
    last = captured.catch(() => {});
    return captured;
  };
}

async function capturePage(page: Page, options: JpegOptions): Promise<CapturedPage> {
  const { width, height } = await visibleSize(page);
  if (width === 0 || height === 0) return { isEmpty: true, toJpeg: async () => new Uint8Array() };

  const data = await castFrame(page.session, options);
  return {
    isEmpty: false,
    async toJpeg({ quality, maxWidth }) {
      const isAsCaptured = quality === options.quality && maxWidth === options.maxWidth;
      const jpeg = isAsCaptured
        ? data
        : await evaluateApart(page, `(${RECOMPRESS})('${data}', ${JSON.stringify({ quality, maxWidth })})`);
      return Buffer.from(String(jpeg), 'base64');
    },
  };
}

/** Returns the frame as a JPEG in base64. */
async function castFrame(session: Session, options: JpegOptions): Promise<string> {
  const frame = Promise.all([
    session.next('Page.screencastFrame'),
    session.send('Page.startScreencast', { format: 'jpeg', ...options }),
  ]);
  try {
    const cast = await Promise.race([frame, wait(PATIENCE_MS, null, { ref: false })]);
    if (cast === null) throw new Error('The browser delivered no screencast frame');
    return cast[0].data;
  } finally {
    session.post('Page.stopScreencast');
  }
}
