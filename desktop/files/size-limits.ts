import { readFile, stat } from 'node:fs/promises';

/** Yields the same chunks, but throws as soon as they exceed `maxBytes` in total. */
export async function* atMost(
  maxBytes: number,
  chunks: Iterable<Uint8Array> | AsyncIterable<Uint8Array>,
): AsyncGenerator<Uint8Array, void> {
  let bytes = 0;
  for await (const chunk of chunks) {
    bytes += chunk.length;
    if (bytes > maxBytes) throw new Error(`More than ${maxBytes} bytes`);
    yield chunk;
  }
}

/** Returns null if the file can't be read or is larger than `maxBytes`. */
export async function readAtMost(maxBytes: number, file: string): Promise<Buffer | null> {
  try {
    const { size } = await stat(file);
    return size > maxBytes ? null : await readFile(file);
  } catch {
    return null;
  }
}
