/// <reference lib="es2026.typedarrays" />
import type { Answer, Message } from '../wire/letters';
import { readMarked } from '../wire/marked-json';

interface Arrival {
  text: string;
  /** Pieces of the bytes that belong to the letter, each with the place that they have in it. */
  bytes: { place: number; piece: Uint8Array }[];
}

/** Letters of which something has come, by their number: several may be on their way at once. */
const arrivals = new Map<number, Arrival>();

/** Takes the next piece of a letter and answers the letter once it is whole. */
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
