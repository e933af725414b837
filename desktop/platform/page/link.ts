import { Emitter } from '../emitter';
import { LINK, type PageCalls, type PageLetter, type PageLink } from '../wire/letters';
import { writeMarked } from '../wire/marked-json';
import { PIECE_LENGTH } from '../wire/pieces';
import { takePiece } from './arrivals';

/** A call whose answer has not arrived yet. */
interface Waiting {
  resolve(value: unknown): void;
  reject(error: unknown): void;
  /** The byte arrays of the call, as blobs: the browser transfers those many times faster than text. */
  blobs: Blob[];
}

const waiting = new Map<number, Waiting>();
let asked = 0;

/** Letters that the main process has not collected yet. The page may write some before it is connected. */
let outbox = '';
let announce = () => {};

/** Emits the messages of the main process by their channel. */
export const messages = new Emitter<Record<string, unknown[]>>();

const isBytes = (item: unknown): item is Uint8Array<ArrayBuffer> | ArrayBuffer =>
  item instanceof Uint8Array || item instanceof ArrayBuffer;

/** Writes a letter, and returns the byte arrays that belong to it. */
function post(letter: PageLetter): Blob[] {
  const { json, bytes } = writeMarked(letter, isBytes);
  outbox += `${json}\n`;
  announce();
  return bytes.map((item) => new Blob([item]));
}

export function tell<Call extends keyof PageCalls>(call: Call, ...args: Parameters<PageCalls[Call]>): void {
  try {
    post({ call, args });
  } catch {
    // The arguments can't be serialized. Ignored, because the caller expects no answer.
  }
}

export function ask<Call extends keyof PageCalls>(
  call: Call,
  ...args: Parameters<PageCalls[Call]>
): Promise<ReturnType<PageCalls[Call]>> {
  return new Promise((resolve, reject) => {
    const id = asked++;
    const blobs = post({ call, args, id });
    waiting.set(id, { resolve: (value) => resolve(value as ReturnType<PageCalls[Call]>), reject, blobs });
  });
}

const link: PageLink = {
  async collect() {
    while (outbox === '') {
      await new Promise<void>((resolve) => {
        announce = resolve;
      });
    }
    const piece = outbox.slice(0, PIECE_LENGTH);
    outbox = outbox.slice(PIECE_LENGTH);
    return piece;
  },

  read: (id, place) => waiting.get(id)?.blobs[place] ?? null,

  receive(number, piece, place) {
    const letter = takePiece(number, piece, place);
    if (letter === null) return;
    if ('channel' in letter) return messages.emit(letter.channel, ...letter.values);
    const call = waiting.get(letter.id);
    waiting.delete(letter.id);
    if ('error' in letter) call?.reject(new Error(letter.error));
    else call?.resolve(letter.value);
  },
};

export function openLink(): void {
  // Pass the link through the console, because a global function would be visible to the page. Without
  // `queueMicrotask`, the browser would parse the whole script again to find the position of this call.
  queueMicrotask(() => console.debug(LINK, link));
}
