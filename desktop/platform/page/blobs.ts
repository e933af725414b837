import { type ByteSource, chunksOf } from '../wire/pieces';

const BLOB_BYTES = 4 * 1024 ** 2;

/** The browser hands over blobs by itself, many times as fast as it does what the page writes down. */
export async function* blobsOf(source: ByteSource): AsyncGenerator<Blob, void> {
  let gathered: Uint8Array[] = [];
  let size = 0;
  for await (const chunk of chunksOf(source, BLOB_BYTES)) {
    gathered.push(chunk);
    size += chunk.length;
    if (size < BLOB_BYTES) continue;
    yield new Blob(gathered as BlobPart[]);
    gathered = [];
    size = 0;
  }
  if (size > 0) yield new Blob(gathered as BlobPart[]);
}
