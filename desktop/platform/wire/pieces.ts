/**
 * No message holds more than this of what it carries, in characters: so nothing is too large to cross, and the page
 * can draw meanwhile. In larger pieces, the browser takes several times as long for the same.
 */
export const PIECE_LENGTH = 64 * 1024;

/** As many bytes as make a piece once they are written as base64. */
const PIECE_BYTES = (PIECE_LENGTH / 4) * 3;

export function* bytePieces(bytes: Uint8Array, length = PIECE_BYTES): Generator<Uint8Array, void> {
  for (let start = 0; start < bytes.length; start += length) yield bytes.subarray(start, start + length);
}

export function* textPieces(text: string): Generator<string, void> {
  for (let start = 0; start < text.length; start += PIECE_LENGTH) {
    yield text.slice(start, start + PIECE_LENGTH);
  }
}
