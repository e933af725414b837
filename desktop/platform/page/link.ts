import { Emitter } from '../emitter';
import { LINK, type PageCalls, type PageLetter, type PageLink } from '../wire/letters';
import { writeMarked } from '../wire/marked-json';
import { PIECE_LENGTH } from '../wire/pieces';
import { takePiece } from './arrivals';

/** A call that expects an answer. */
interface Waiting {
  resolve(value: unknown): void;
  reject(error: unknown): void;
  /** What is sent along. The browser hands over blobs by itself, many times as fast as it does what is written down. */
  blobs: Blob[];
}

const waiting = new Map<number, Waiting>();
let asked = 0;

/** What the main process has yet to collect: a page may run before anybody listens to it. */
let outbox = '';
let announce = () => {};

/** Messages of the main process, by channel. */
export const messages = new Emitter<Record<string, unknown[]>>();

const isBytes = (item: unknown): item is Uint8Array<ArrayBuffer> | ArrayBuffer =>
  item instanceof Uint8Array || item instanceof ArrayBuffer;

/** Answers the bytes that belong to the letter. */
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
    // What can't be written down is not told, and nobody waits for an answer.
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
  // Global functions would show in the page. And called right here, the console would have the whole script parsed
  // anew, to tell from where.
  queueMicrotask(() => console.debug(LINK, link));
}
