/**
 * The maximum length of the content of a protocol message, in characters. It keeps large values below the browser's
 * limit, and lets the page draw between the pieces. Larger pieces take several times longer in total.
 */
export const PIECE_LENGTH = 64 * 1024;

/** The number of bytes that become `PIECE_LENGTH` characters in base64. */
const PIECE_BYTES = (PIECE_LENGTH / 4) * 3;

export function* bytePieces(bytes: Uint8Array, length = PIECE_BYTES): Generator<Uint8Array, void> {
  for (let start = 0; start < bytes.length; start += length) yield bytes.subarray(start, start + length);
}

export function* textPieces(text: string): Generator<string, void> {
  for (let start = 0; start < text.length; start += PIECE_LENGTH) {
    yield text.slice(start, start + PIECE_LENGTH);
  }
}
