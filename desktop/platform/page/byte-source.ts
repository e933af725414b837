import { bytePieces } from '../wire/pieces';

/** Bytes that a call sends along. A stream is read no faster than the main process takes it. */
export type ByteSource = Uint8Array | AsyncIterable<Uint8Array>;

const BLOB_BYTES = 4 * 1024 ** 2;

export function isByteSource(item: unknown): item is ByteSource {
  return (
    item instanceof Uint8Array || (typeof item === 'object' && item !== null && Symbol.asyncIterator in item)
  );
}

/** The browser hands over blobs by itself, many times as fast as it does what the page writes down. */
export async function* blobsOf(source: ByteSource): AsyncGenerator<Blob, void> {
  let gathered: Uint8Array[] = [];
  let size = 0;
  for await (const chunk of source instanceof Uint8Array ? bytePieces(source, BLOB_BYTES) : source) {
    gathered.push(chunk);
    size += chunk.length;
    if (size < BLOB_BYTES) continue;
    yield new Blob(gathered as BlobPart[]);
    gathered = [];
    size = 0;
  }
  if (size > 0) yield new Blob(gathered as BlobPart[]);
}
