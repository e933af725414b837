import { constants } from 'node:buffer';
import type { Readable, Writable } from 'node:stream';
import { type Incoming, type Outgoing, Session } from './session';

/** Returns null if the message exceeds the maximum length of a string, e.g. when a page logs half a gigabyte. */
function parseMessage(bytes: Buffer): (Incoming & { sessionId?: string }) | null {
  return bytes.length > constants.MAX_STRING_LENGTH ? null : JSON.parse(bytes.toString());
}

/** Calls back with each message. Messages are separated by zero bytes. */
function readMessages(
  stream: Readable,
  callback: (message: Incoming & { sessionId?: string }) => void,
): void {
  let begun: Buffer[] = [];
  stream.on('data', (chunk: Buffer) => {
    let start = 0;
    for (let end = chunk.indexOf(0); end !== -1; end = chunk.indexOf(0, start)) {
      const message = parseMessage(Buffer.concat([...begun, chunk.subarray(start, end)]));
      begun = [];
      start = end + 1;
      if (message) callback(message);
    }
    begun.push(chunk.subarray(start));
  });
}

/** A connection to the browser over two pipes, with one session for the browser and one for each page. */
export class Connection {
  readonly #sessions = new Map<string | undefined, Session>();
  readonly #output: Writable;
  readonly browser = this.session();

  constructor(output: Writable, input: Readable) {
    this.#output = output;
    readMessages(input, ({ sessionId, ...message }) => this.#sessions.get(sessionId)?.receive(message));
    const endAll = () => {
      for (const id of this.#sessions.keys()) this.#end(id);
    };
    input.on('close', endAll);
    output.on('error', endAll);
  }

  /** Returns the session of a page, or without an id that of the browser. */
  session(id?: string): Session {
    const known = this.#sessions.get(id);
    if (known) return known;
    const write = (message: Outgoing) =>
      this.#output.write(`${JSON.stringify({ ...message, sessionId: id })}\0`);
    const session = new Session(write);
    // When a frame is detached, only the session of its page is informed.
    session.on('Target.detachedFromTarget', ({ sessionId }) => this.#end(sessionId));
    this.#sessions.set(id, session);
    return session;
  }

  #end(id: string | undefined): void {
    this.#sessions.get(id)?.end();
    this.#sessions.delete(id);
  }
}
