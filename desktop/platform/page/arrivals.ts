/// <reference lib="es2026.typedarrays" />
import type { Answer, Message } from '../wire/letters';
import { readMarked } from '../wire/marked-json';

interface Arrival {
  text: string;
  /** Pieces of the byte arrays that belong to the letter. `place` is the index of the array. */
  bytes: { place: number; piece: Uint8Array }[];
}

/** Letter number → the parts received so far. Several letters may arrive at the same time. */
const arrivals = new Map<number, Arrival>();

/** Adds a piece to a letter. Returns the letter when it is complete, otherwise null. */
export function takePiece(number: number, piece: string, place?: number): Answer | Message | null {
  const { text, bytes } = arrivals.get(number) ?? { text: '', bytes: [] };
  if (place !== undefined) bytes.push({ place, piece: Uint8Array.fromBase64(piece) });
  const letter = place === undefined ? text + piece : text;
  if (!letter.endsWith('\n')) {
    arrivals.set(number, { text: letter, bytes });
    return null;
  }
  arrivals.delete(number);
  const piecesAt = (wanted: number) =>
    bytes.filter(({ place }) => place === wanted).map(({ piece }) => piece);
  return readMarked(letter, (place) => joined(piecesAt(place))) as Answer | Message;
}

function joined(pieces: readonly Uint8Array[]): Uint8Array {
  const bytes = new Uint8Array(pieces.reduce((length, piece) => length + piece.length, 0));
  let start = 0;
  for (const piece of pieces) {
    bytes.set(piece, start);
    start += piece.length;
  }
  return bytes;
}
