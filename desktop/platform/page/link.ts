/// <reference lib="es2026.typedarrays" />
import { Emitter } from '../emitter';
import { type Answer, LINK, type Message, type PageCalls, type PageLetter } from '../wire/letters';
import { Parcels } from '../wire/parcels';

const parcels = new Parcels({
  encode: (bytes) => bytes.toBase64(),
  decode: (text) => Uint8Array.fromBase64(text),
});
const waiting = new Map<number, (answer: Answer) => void>();
let asked = 0;

/** What the main process has yet to collect: a page may run before anybody listens to it. */
let outbox: string[] = [];
let announce = () => {};

/** Messages of the main process, by channel. */
export const messages = new Emitter<Record<string, unknown[]>>();

/** Hands over what is small at once, and lets the page draw between the pieces of what is large. */
async function post(letter: PageLetter): Promise<void> {
  let isFirst = true;
  for (const text of parcels.pack(letter)) {
    if (!isFirst) await scheduler.yield();
    isFirst = false;
    outbox.push(text);
    announce();
  }
}

export function tell<Call extends keyof PageCalls>(call: Call, ...args: Parameters<PageCalls[Call]>): void {
  post({ call, args }).catch(() => {
    // What can't be written down is not told, and nobody waits for an answer.
  });
}

export function ask<Call extends keyof PageCalls>(
  call: Call,
  ...args: Parameters<PageCalls[Call]>
): Promise<ReturnType<PageCalls[Call]>> {
  return new Promise((resolve, reject) => {
    const id = asked++;
    waiting.set(id, (answer) => {
      waiting.delete(id);
      if ('error' in answer) reject(new Error(answer.error));
      else resolve(answer.value as ReturnType<PageCalls[Call]>);
    });
    post({ call, args, id }).catch(reject);
  });
}

/** Answers what the page has to say, as soon as there is something. */
async function collect(): Promise<string[]> {
  while (outbox.length === 0) {
    await new Promise<void>((resolve) => {
      announce = resolve;
    });
  }
  const texts = outbox;
  outbox = [];
  return texts;
}

function receive(text: string): void {
  for (const letter of parcels.unpack(text) as [Answer | Message] | []) {
    if ('channel' in letter) messages.emit(letter.channel, ...letter.values);
    else waiting.get(letter.id)?.(letter);
  }
}

export function openLink(): void {
  // Global functions would show in the page. And called right here, the console would have the whole script parsed
  // anew, to tell from where.
  queueMicrotask(() => console.debug(LINK, { collect, receive }));
}
