import { Emitter } from '../emitter';
import { LINK, type PageCalls, type PageLetter, type PageLink } from '../wire/letters';
import { writeMarked } from '../wire/marked-json';
import { type ByteSource, isByteSource, PIECE_LENGTH } from '../wire/pieces';
import { takePiece } from './arrivals';
import { blobsOf } from './blobs';

/** A call that expects an answer. */
interface Waiting {
  resolve(value: unknown): void;
  reject(error: unknown): void;
  sources: AsyncGenerator<Blob, void>[];
  /** Why a source broke off, which the main process can't know. */
  failure?: unknown;
}

const waiting = new Map<number, Waiting>();
let asked = 0;

/** What the main process has yet to collect: a page may run before anybody listens to it. */
let outbox = '';
let announce = () => {};

/** Messages of the main process, by channel. */
export const messages = new Emitter<Record<string, unknown[]>>();

/** Answers the bytes that belong to the letter. */
function post(letter: PageLetter): ByteSource[] {
  const { json, bytes } = writeMarked(letter, isByteSource);
  outbox += `${json}\n`;
  announce();
  return bytes;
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
    const sources = post({ call, args, id }).map(blobsOf);
    waiting.set(id, { resolve: (value) => resolve(value as ReturnType<PageCalls[Call]>), reject, sources });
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

  async read(id, place) {
    const call = waiting.get(id);
    try {
      const next = await call?.sources[place]?.next();
      return next?.value ?? null;
    } catch (error) {
      if (call) call.failure = error;
      throw error;
    }
  },

  receive(number, piece, place) {
    const letter = takePiece(number, piece, place);
    if (letter === null) return;
    if ('channel' in letter) return messages.emit(letter.channel, ...letter.values);
    const call = waiting.get(letter.id);
    waiting.delete(letter.id);
    if ('error' in letter) call?.reject(call.failure ?? new Error(letter.error));
    else call?.resolve(letter.value);
    // Nobody reads on, and a stream may hold a connection.
    for (const source of call?.sources ?? []) source.return().catch(() => {});
  },
};

export function openLink(): void {
  // Global functions would show in the page. And called right here, the console would have the whole script parsed
  // anew, to tell from where.
  queueMicrotask(() => console.debug(LINK, link));
}
