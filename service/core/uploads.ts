import { randomUUID } from 'node:crypto';
import type { Ground } from './family';
import { readPicture } from './picture';
import { Refusal } from './refusal';

const MIB = 1024 * 1024;
const IMAGE_MAX_BYTES = 5 * MIB;

interface StoredImage {
  path: string;
  type: string;
  bytes: number;
}

/** Stores uploaded pictures and serves them under `/uploads/`. */
export function uploads({ http }: Ground) {
  const files = new Map<string, { type: string; read: () => Uint8Array<ArrayBuffer> }>();

  http.get('/uploads/*', (c) => {
    const file = files.get(c.req.path);
    if (!file) return c.notFound();
    return c.body(file.read(), 200, { 'Content-Type': file.type, 'X-Content-Type-Options': 'nosniff' });
  });

  async function storeImage(
    folder: string,
    file: unknown,
    gifMaxBytes = IMAGE_MAX_BYTES,
  ): Promise<StoredImage> {
    if (!(file instanceof File)) throw new Refusal(400, 'Choose a picture first.');
    const { type, extension, bytes } = await readPicture(file);
    const maxBytes = type === 'image/gif' ? gifMaxBytes : IMAGE_MAX_BYTES;
    if (file.size > maxBytes) throw new Refusal(413, `Choose a picture of at most ${maxBytes / MIB} MB.`);
    // TV screens only show pictures whose file name has 32 hexadecimal digits.
    const path = `/uploads/${folder}/${randomUUID().replaceAll('-', '')}.${extension}`;
    files.set(path, { type, read: () => bytes });
    return { path, type, bytes: bytes.length };
  }

  return {
    /** Returns the path of the picture. */
    storeImage: async (folder: string, file: unknown) => (await storeImage(folder, file)).path,
    /** Like `storeImage`, but with a size limit of its own for GIFs. */
    storeMedia: (folder: string, file: unknown, gifMaxBytes: number) => storeImage(folder, file, gifMaxBytes),
    remove: (path: string) => void files.delete(path),
    /** Draws the picture only when it is requested, as most never are. */
    storePng(path: string, draw: () => Buffer): string {
      files.set(path, { type: 'image/png', read: () => new Uint8Array(draw()) });
      return path;
    },
    storeDrawing(path: string, svg: string): string {
      files.set(path, { type: 'image/svg+xml', read: () => new TextEncoder().encode(svg) });
      return path;
    },
  };
}
