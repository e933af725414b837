/// <reference lib="es2026.typedarrays" />
import { Emitter } from '../emitter';
import type { Answer, Message, PageCalls, PageLetter } from '../wire/letters';
import { Parcels } from '../wire/parcels';
import { host } from './host';

const parcels = new Parcels({
  encode: (bytes) => bytes.toBase64(),
  decode: (text) => Uint8Array.fromBase64(text),
});
const waiting = new Map<number, (answer: Answer) => void>();
let asked = 0;

/** Messages of the main process, by channel. */
export const messages = new Emitter<Record<string, unknown[]>>();

/** Hands over what is small at once, and lets the page draw between the pieces of what is large. */
async function post(letter: PageLetter): Promise<void> {
  let isFirst = true;
  for (const text of parcels.pack(letter)) {
    if (!isFirst) await scheduler.yield();
    isFirst = false;
    host.send(text);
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

function receive(text: string): void {
  for (const letter of parcels.unpack(text) as [Answer | Message] | []) {
    if ('channel' in letter) messages.emit(letter.channel, ...letter.values);
    else waiting.get(letter.id)?.(letter);
  }
}

// The window layer takes hold of the function where the console reports it: a global one would show in the page.
console.debug(receive);
