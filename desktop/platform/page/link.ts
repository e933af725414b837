/// <reference lib="es2026.typedarrays" />
import { Emitter } from '../emitter';
import {
  type Answer,
  LINK,
  type Message,
  type PageCalls,
  type PageLetter,
  type PageLink,
} from '../wire/letters';
import { readMarked, writeMarked } from '../wire/marked-json';
import { PIECE_LENGTH } from '../wire/pieces';
import { type ByteSource, blobsOf, isByteSource } from './byte-source';

/** A call that expects an answer. */
interface Waiting {
  take(answer: Answer): void;
  sources: AsyncGenerator<Blob, void>[];
  /** What became of a source that broke off: more than the main process can know. */
  failure?: unknown;
}

const waiting = new Map<number, Waiting>();
let asked = 0;

/** What the main process has yet to collect: a page may run before anybody listens to it. */
let outbox = '';
let announce = () => {};

/** Letters of the main process that have arrived in part, by their number. */
const arriving = new Map<number, { text: string; bytes: { place: number; piece: Uint8Array }[] }>();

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
    const take = (answer: Answer) => {
      if ('error' in answer) reject(waiting.get(id)?.failure ?? new Error(answer.error));
      else resolve(answer.value as ReturnType<PageCalls[Call]>);
    };
    waiting.set(id, { take, sources });
  });
}

function takeAnswer(answer: Answer): void {
  const call = waiting.get(answer.id);
  call?.take(answer);
  waiting.delete(answer.id);
  // Nobody reads on, and a stream may hold a connection.
  for (const source of call?.sources ?? []) source.return().catch(() => {});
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
    const letter = arriving.get(number) ?? { text: '', bytes: [] };
    arriving.set(number, letter);
    if (place !== undefined) letter.bytes.push({ place, piece: Uint8Array.fromBase64(piece) });
    else letter.text += piece;
    if (!letter.text.endsWith('\n')) return;
    arriving.delete(number);
    const bytesAt = (wanted: number) =>
      joined(letter.bytes.filter(({ place }) => place === wanted).map(({ piece }) => piece));
    const read = readMarked(letter.text, bytesAt) as Answer | Message;
    if ('channel' in read) messages.emit(read.channel, ...read.values);
    else takeAnswer(read);
  },
};

export function openLink(): void {
  // Global functions would show in the page. And called right here, the console would have the whole script parsed
  // anew, to tell from where.
  queueMicrotask(() => console.debug(LINK, link));
}
