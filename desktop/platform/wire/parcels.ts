/** Begins the texts that stand for what JSON has no word for. Texts that begin with it themselves are escaped. */
const MARK = '\0';
const UNDEFINED = `${MARK}undefined`;
const TEXT = `${MARK}text:`;
const BYTES = `${MARK}bytes:`;

/** Few enough to cross between two frames that the page draws. */
const PIECE_BYTES = 384 * 1024;

export interface Base64 {
  encode(bytes: Uint8Array): string;
  decode(text: string): Uint8Array;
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

function unmarked(text: string, arrays: readonly Uint8Array[][]): unknown {
  if (text === UNDEFINED) return undefined;
  if (text.startsWith(TEXT)) return text.slice(TEXT.length);
  return joined(arrays[Number(text.slice(BYTES.length))] ?? []);
}

/**
 * Carries structured values between page and main process as texts: the byte arrays of a value in pieces
 * ("<parcel>/<array>:<base64>"), then the value itself ("<parcel>:<json>"). Parcels may arrive mixed.
 */
export class Parcels {
  readonly #base64: Base64;
  readonly #arrived = new Map<string, Uint8Array[][]>();
  #packed = 0;

  constructor(base64: Base64) {
    this.#base64 = base64;
  }

  /** The texts to hand over, in this order. */
  *pack(value: unknown): Generator<string, void> {
    const parcel = this.#packed++;
    const arrays: Uint8Array[] = [];
    const json = JSON.stringify([value], function (this: object, key, item) {
      // Node's byte arrays have turned themselves into something else by the time they come as the item.
      const original: unknown = Reflect.get(this, key);
      if (original instanceof Uint8Array) return BYTES + (arrays.push(original) - 1);
      if (original === undefined) return UNDEFINED;
      return typeof item === 'string' && item.startsWith(MARK) ? TEXT + item : item;
    });
    for (const [array, bytes] of arrays.entries()) {
      for (let start = 0; start < bytes.length; start += PIECE_BYTES) {
        yield `${parcel}/${array}:${this.#base64.encode(bytes.subarray(start, start + PIECE_BYTES))}`;
      }
    }
    yield `${parcel}:${json}`;
  }

  /** Takes the next text and answers the value that it completes, in a list of its own; none while more must come. */
  unpack(text: string): [value: unknown] | [] {
    const headerEnd = text.indexOf(':');
    const [parcel = '', array] = text.slice(0, headerEnd).split('/');
    const body = text.slice(headerEnd + 1);
    const arrays = this.#arrived.get(parcel) ?? [];
    if (array !== undefined) {
      const pieces = arrays[Number(array)] ?? [];
      arrays[Number(array)] = [...pieces, this.#base64.decode(body)];
      this.#arrived.set(parcel, arrays);
      return [];
    }
    this.#arrived.delete(parcel);
    return JSON.parse(body, (_key, item) =>
      typeof item === 'string' && item.startsWith(MARK) ? unmarked(item, arrays) : item,
    );
  }
}
