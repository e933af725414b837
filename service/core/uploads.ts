import { randomUUID } from 'node:crypto';
import type { Ground } from './family';
import { Refusal } from './refusal';

const MIB = 1024 * 1024;
const IMAGE_MAX_BYTES = 5 * MIB;

/** What the first bytes of a picture look like, read as one character each. */
const IMAGE_TYPES = [
  { type: 'image/png', extension: 'png', start: /^\x89PNG\r\n/ },
  { type: 'image/jpeg', extension: 'jpg', start: /^\xff\xd8\xff/ },
  { type: 'image/gif', extension: 'gif', start: /^GIF8[79]a/ },
  { type: 'image/webp', extension: 'webp', start: /^RIFF.{4}WEBP/s },
] as const;

export interface StoredImage {
  path: string;
  type: string;
  bytes: number;
}

/** Pictures that players hand in, served again under `/uploads/`. */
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
    // What the sender says of a file is no proof of what it is.
    const start = new Uint8Array(await file.slice(0, 16).arrayBuffer());
    const image = IMAGE_TYPES.find((candidate) => candidate.start.test(String.fromCharCode(...start)));
    const maxBytes = image?.type === 'image/gif' ? gifMaxBytes : IMAGE_MAX_BYTES;
    if (file.size > maxBytes) throw new Refusal(413, `Choose a picture of at most ${maxBytes / MIB} MB.`);
    if (!image) throw new Refusal(415, 'Choose a PNG, JPEG, WebP or GIF picture.');
    const bytes = new Uint8Array(await file.arrayBuffer());
    // TV screens show no picture whose name isn't of 32 digits.
    const path = `/uploads/${folder}/${randomUUID().replaceAll('-', '')}.${image.extension}`;
    files.set(path, { type: image.type, read: () => bytes });
    return { path, type: image.type, bytes: bytes.length };
  }

  return {
    /** Answers the path of the picture. */
    storeImage: async (folder: string, file: unknown) => (await storeImage(folder, file)).path,
    /** The same, where moving pictures may be larger than others. */
    storeMedia: (folder: string, file: unknown, gifMaxBytes: number) => storeImage(folder, file, gifMaxBytes),
    remove: (path: string) => void files.delete(path),
    /** Draws the picture when somebody asks for it: most are never looked at. */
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
