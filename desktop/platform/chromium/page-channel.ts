import { type Answer, LINK, type Message, type PageCalls, type PageLetter } from '../wire/letters';
import { Parcels } from '../wire/parcels';
import type { Page } from './page';
import type { Events, Frame } from './protocol';

const BASE64 = {
  encode: (bytes: Uint8Array) => Buffer.from(bytes.buffer, bytes.byteOffset, bytes.length).toString('base64'),
  decode: (text: string) => Buffer.from(text, 'base64'),
};

/** Where a call comes from, as the browser tells it. */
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

/** A document that the page or a frame within it shows. */
interface Document {
  frameId: string;
  parcels: Parcels;
  /** The object with which the page script collects and receives. */
  link?: string;
}

function messageOf(error: unknown): string {
  return error instanceof Error ? error.message : String(error);
}

/** Speaks with the page script, which the page itself loads before its others. */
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
      this.#documents.set(context.id, { frameId: context.auxData.frameId, parcels: new Parcels(BASE64) }),
    );
    session.on('Runtime.executionContextDestroyed', ({ executionContextId }) =>
      this.#documents.delete(executionContextId),
    );
    session.on('Runtime.executionContextsCleared', () => this.#documents.clear());
    // What fails from here on was garbled, or its document is gone.
    session.on('Runtime.consoleAPICalled', (call) => this.#takeLink(call).catch(() => {}));
  }

  /** Listens to the page, which may have begun to speak already. */
  async open(): Promise<void> {
    const { session } = this.#page;
    const { frameTree } = await session.send('Page.getFrameTree');
    this.#noteUrl(frameTree.frame);
    await Promise.all([
      session.send('Runtime.enable'),
      // Else every error that the page makes, thrown or not, has the browser parse the scripts behind it anew.
      session.send('Runtime.setMaxCallStackSizeToCapture', { size: 0 }),
    ]);
  }

  #noteUrl({ id, url, urlFragment = '' }: Frame): void {
    this.#urls.set(id, url + urlFragment);
  }

  /** Sends a message to the page itself. It is lost when no document there can take it. */
  send(message: Message): void {
    for (const document of this.#documents.values()) {
      if (document.frameId === this.#page.id) this.#post(document, message).catch(() => {});
    }
  }

  async #takeLink({ args: [name, link], executionContextId }: Events['Runtime.consoleAPICalled']) {
    const document = this.#documents.get(executionContextId);
    if (!document || document.link || name?.value !== LINK || !link?.objectId) return;
    document.link = link.objectId;
    // Clearing the console would take that away again.
    const { result } = await this.#page.session.send('Runtime.callFunctionOn', {
      objectId: link.objectId,
      functionDeclaration: 'function () { return this; }',
      objectGroup: LINK,
    });
    document.link = result.objectId;
    while (this.#documents.has(executionContextId)) await this.#collect(document, result.objectId);
  }

  async #collect(document: Document, objectId = ''): Promise<void> {
    const { result } = await this.#page.session.send('Runtime.callFunctionOn', {
      objectId,
      functionDeclaration: 'function () { return this.collect(); }',
      awaitPromise: true,
      returnByValue: true,
    });
    for (const text of result.value as string[]) this.#take(document, text).catch(() => {});
  }

  async #take(document: Document, text: string): Promise<void> {
    const [letter] = document.parcels.unpack(text) as [PageLetter] | [];
    if (!letter) return;
    const caller = {
      url: this.#urls.get(document.frameId) ?? '',
      isTopFrame: document.frameId === this.#page.id,
    };
    const { call, args, id } = letter;
    // Whoever answers a request decides on frames; everything else is the page's alone.
    if (!caller.isTopFrame && call !== 'request') return;
    const handle = this.#handlers[call] as (caller: Caller, ...args: unknown[]) => unknown;
    try {
      const value = await handle(caller, ...args);
      if (id !== undefined) await this.#post(document, { id, value });
    } catch (error) {
      if (id !== undefined) await this.#post(document, { id, error: messageOf(error) });
    }
  }

  async #post({ link: objectId, parcels }: Document, letter: Answer | Message): Promise<void> {
    if (objectId === undefined) return;
    for (const text of parcels.pack(letter)) {
      await this.#page.session.send('Runtime.callFunctionOn', {
        objectId,
        functionDeclaration: 'function (text) { this.receive(text); }',
        arguments: [{ value: text }],
      });
    }
  }
}
