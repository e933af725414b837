import type { Context } from 'hono';
import { chunkCount, type UploadChunkQuery } from '#shared/api/evidence-requests';
import { type Bytes, concatBytes } from '#shared/evidence/bytes';
import { sha256Hex } from '#shared/evidence/crypto';
import { BUNDLE_MAX_BYTES, UPLOAD_CHUNK_BYTES } from '#shared/evidence/limits';
import { Refusal } from '../core/refusal';

/** One chunk of a bundle, with the number of chunks and the checksum of the whole. */
interface Chunk {
  index: number;
  count: number;
  sha256: string;
  bytes: Bytes;
}

export async function readChunk({ req }: Context): Promise<Chunk> {
  const stated = (name: keyof UploadChunkQuery) => req.query(name) ?? '';
  const index = Number(stated('index'));
  const count = Number(stated('count'));
  const size = Number(stated('size'));
  const { chunk } = await req.parseBody();
  const isFitting = size <= BUNDLE_MAX_BYTES && count === chunkCount(size);
  if (!isFitting || !(chunk instanceof File) || chunk.size > UPLOAD_CHUNK_BYTES) {
    throw new Refusal(400, 'This is no piece of a bundle.');
  }
  return { index, count, sha256: stated('sha256'), bytes: new Uint8Array(await chunk.arrayBuffer()) };
}

/** Assembles a bundle from its chunks. Any mismatch makes the client start the upload again. */
export function bundleUpload() {
  let chunks: Bytes[] = [];

  function restart(): never {
    chunks = [];
    throw new Refusal(409, 'Start the upload again.', 'UPLOAD_RESTART');
  }

  return {
    /** Returns the bundle after the last chunk, and null before. */
    async add({ index, count, sha256, bytes }: Chunk): Promise<Bytes | null> {
      if (index === 0) chunks = [];
      if (index !== chunks.length) restart();
      chunks.push(bytes);
      if (chunks.length < count) return null;
      const bundle = concatBytes(...chunks);
      return (await sha256Hex(bundle)) === sha256 ? bundle : restart();
    },
    lose(): void {
      chunks = [];
    },
  };
}
