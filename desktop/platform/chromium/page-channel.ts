import {
  type Answer,
  LINK,
  type Message,
  type PageCalls,
  type PageLetter,
  type PageLink,
} from '../wire/letters';
import { readMarked, writeMarked } from '../wire/marked-json';
import { bytePieces, textPieces } from '../wire/pieces';
import type { Page } from './page';
import type { Events, Frame } from './protocol';

/** The sender of a call. These values come from the browser, so that the page can't fake them. */
export interface Caller {
  url: string;
  isTopFrame: boolean;
}

export type PageCallHandlers = {
  [Call in keyof PageCalls]: (
    caller: Caller,
    ...args: Parameters<PageCalls[Call]>
  ) => ReturnType<PageCalls[Call]> | Promise<ReturnType<PageCalls[Call]>>;
};

/** A document in the page or in one of its frames. */
interface Document {
  frameId: string;
  /** The object id of the document's `PageLink`, once the page has logged it. */
  link?: string;
  /** The first part of a letter that has not arrived completely. */
  begun: string;
  /** The number of letters sent to the document. */
  sent: number;
}

/** Smaller reads make the transfer slower, and larger ones use more CPU. */
const READ_BYTES = 192 * 1024;

const isBytes = (item: unknown) => item instanceof Uint8Array;

function base64(bytes: Uint8Array): string {
  return Buffer.from(bytes.buffer, bytes.byteOffset, bytes.length).toString('base64');
}

function messageOf(error: unknown): string {
  return error instanceof Error ? error.message : String(error);
}

/** Exchanges letters with the page script of `../page/`, which the page loads before its other scripts. */
export class PageChannel {
  readonly #page: Page;
  readonly #handlers: PageCallHandlers;
  readonly #urls = new Map<string, string>();
  readonly #documents = new Map<number, Document>();

  constructor(page: Page, handlers: PageCallHandlers) {
    this.#page = page;
    this.#handlers = handlers;
    const { session } = page;
    session.on('Page.frameNavigated', ({ frame }) => this.#noteUrl(frame));
    session.on('Page.navigatedWithinDocument', ({ frameId, url }) => this.#urls.set(frameId, url));
    session.on('Runtime.executionContextCreated', ({ context }) =>
      this.#documents.set(context.id, { frameId: context.auxData.frameId, begun: '', sent: 0 }),
    );
    session.on('Runtime.executionContextDestroyed', ({ executionContextId }) =>
      this.#documents.delete(executionContextId),
    );
    session.on('Runtime.executionContextsCleared', () => this.#documents.clear());
    // Errors mean that the page sent invalid data, or that its document is gone.
    session.on('Runtime.consoleAPICalled', (call) => this.#takeLink(call).catch(() => {}));
  }

  /** Starts to receive letters, including those that the page has already written. */
  async open(): Promise<void> {
    const { session } = this.#page;
    const { frameTree } = await session.send('Page.getFrameTree');
    this.#noteUrl(frameTree.frame);
    await Promise.all([
      session.send('Runtime.enable'),
      // Otherwise the browser parses the scripts again for the stack trace of every error in the page.
      session.send('Runtime.setMaxCallStackSizeToCapture', { size: 0 }),
    ]);
  }

  #noteUrl({ id, url, urlFragment = '' }: Frame): void {
    this.#urls.set(id, url + urlFragment);
  }

  get pageUrl(): string {
    return this.#urls.get(this.#page.id) ?? '';
  }

  /** Sends a message to the page's top document. It is dropped if there is none with a link. */
  send(message: Message): void {
    for (const document of this.#documents.values()) {
      if (document.frameId === this.#page.id) this.#post(document, message).catch(() => {});
    }
  }

  async #takeLink({ args: [name, link], executionContextId }: Events['Runtime.consoleAPICalled']) {
    const document = this.#documents.get(executionContextId);
    if (!document || document.link || name?.value !== LINK || !link?.objectId) return;
    document.link = link.objectId;
    // Get a second reference to the object, because `console.clear()` in the page releases the first one.
    const { result } = await this.#page.session.send('Runtime.callFunctionOn', {
      objectId: link.objectId,
      functionDeclaration: 'function () { return this; }',
      objectGroup: LINK,
    });
    document.link = result.objectId;
    while (this.#documents.has(executionContextId)) await this.#collect(document);
  }

  async #callLink<Name extends keyof PageLink>(
    { link: objectId }: Document,
    name: Name,
    ...args: Parameters<PageLink[Name]>
  ) {
    if (objectId === undefined) throw new Error('The document has not logged its link yet');
    const { result, exceptionDetails } = await this.#page.session.send('Runtime.callFunctionOn', {
      objectId,
      functionDeclaration: 'function (name, ...args) { return this[name](...args); }',
      arguments: [name, ...args].map((value) => ({ value })),
      awaitPromise: true,
    });
    if (exceptionDetails) throw new Error('The page script threw an error');
    return result;
  }

  async #collect(document: Document): Promise<void> {
    const { value } = await this.#callLink(document, 'collect');
    const [end = '', ...begun] = String(value).split('\n');
    document.begun += end;
    for (const next of begun) {
      this.#take(document, document.begun).catch(() => {});
      document.begun = next;
    }
  }

  async #take(document: Document, text: string): Promise<void> {
    const letter = readMarked(text, (place) =>
      this.#read(() => this.#callLink(document, 'read', letter.id ?? -1, place)),
    ) as PageLetter;
    const caller = {
      url: this.#urls.get(document.frameId) ?? '',
      isTopFrame: document.frameId === this.#page.id,
    };
    const { call, args, id } = letter;
    // Frames may only send requests, whose handler checks `isTopFrame`.
    if (!caller.isTopFrame && call !== 'request') return;
    const handle = this.#handlers[call] as (caller: Caller, ...args: unknown[]) => unknown;
    try {
      const value = await handle(caller, ...args);
      if (id !== undefined) await this.#post(document, { id, value });
    } catch (error) {
      if (id !== undefined) await this.#post(document, { id, error: messageOf(error) });
    }
  }

  /** Reads the bytes that belong to a call. They are transferred only while the caller reads them. */
  async *#read(find: () => Promise<{ objectId?: string }>): AsyncGenerator<Uint8Array, void> {
    const { session } = this.#page;
    const { objectId } = await find();
    if (objectId === undefined)
      throw new Error('The call has already been answered, so its byte arrays are gone');
    const { uuid } = await session.send('IO.resolveBlob', { objectId });
    const handle = `blob:${uuid}`;
    for (let isRead = false; !isRead; ) {
      const { data, base64Encoded, eof } = await session.send('IO.read', { handle, size: READ_BYTES });
      isRead = eof;
      yield Buffer.from(data, base64Encoded ? 'base64' : 'utf8');
    }
    session.post('IO.close', { handle });
    session.post('Runtime.releaseObject', { objectId });
  }

  async #post(document: Document, letter: Answer | Message): Promise<void> {
    const { json, bytes } = writeMarked(letter, isBytes);
    const number = document.sent++;
    for (const [place, array] of bytes.entries()) {
      for (const piece of bytePieces(array)) {
        await this.#callLink(document, 'receive', number, base64(piece), place);
      }
    }
    for (const piece of textPieces(`${json}\n`)) {
      const received = this.#callLink(document, 'receive', number, piece);
      // Don't wait between the pieces of a message: a later, shorter message would overtake this one.
      if ('id' in letter) await received;
      else received.catch(() => {});
    }
  }
}
