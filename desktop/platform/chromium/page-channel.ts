import type { Answer, Message, PageCalls, PageLetter } from '../wire/letters';
import { Parcels } from '../wire/parcels';
import type { Page } from './page';
import type { Events } from './protocol';

/** Taken out of the page's global scope before its own scripts run. */
const BINDING = 'windowLayer';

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
  /** The function that takes what is sent there. */
  receiver?: string;
}

/** The page script as a function that gets what it needs where no other script of the page can see it. */
function wrapped(pageScript: string, schemes: readonly string[]): string {
  const protocols = JSON.stringify(schemes.map((scheme) => `${scheme}:`));
  const host = `{ send: globalThis.${BINDING}, schemes: ${protocols} }`;
  return `((pageHost) => {\ndelete globalThis.${BINDING};\n${pageScript}\n})(${host});`;
}

function messageOf(error: unknown): string {
  return error instanceof Error ? error.message : String(error);
}

/** Speaks with the page script, which runs in every document of the page. */
export class PageChannel {
  readonly #page: Page;
  readonly #handlers: PageCallHandlers;
  readonly #urls = new Map<string, string>();
  readonly #documents = new Map<number, Document>();

  constructor(page: Page, handlers: PageCallHandlers) {
    this.#page = page;
    this.#handlers = handlers;
    const { session } = page;
    session.on('Page.frameNavigated', ({ frame }) =>
      this.#urls.set(frame.id, frame.url + (frame.urlFragment ?? '')),
    );
    session.on('Page.navigatedWithinDocument', ({ frameId, url }) => this.#urls.set(frameId, url));
    session.on('Runtime.executionContextCreated', ({ context }) =>
      this.#documents.set(context.id, { frameId: context.auxData.frameId, parcels: new Parcels(BASE64) }),
    );
    session.on('Runtime.executionContextDestroyed', ({ executionContextId }) =>
      this.#documents.delete(executionContextId),
    );
    session.on('Runtime.executionContextsCleared', () => this.#documents.clear());
    // What fails from here on was garbled, or its document is gone.
    session.on('Runtime.consoleAPICalled', (call) => this.#takeReceiver(call).catch(() => {}));
    session.on('Runtime.bindingCalled', (call) => this.#take(call).catch(() => {}));
  }

  /** From the next document on, the page script runs before anything of the page. */
  async install(pageScript: string, schemes: readonly string[]): Promise<void> {
    const { session } = this.#page;
    await Promise.all([
      session.send('Runtime.enable'),
      // Else every error that the page makes, thrown or not, has the browser parse the scripts behind it anew.
      session.send('Runtime.setMaxCallStackSizeToCapture', { size: 0 }),
      session.send('Runtime.addBinding', { name: BINDING }),
      session.send('Page.addScriptToEvaluateOnNewDocument', { source: wrapped(pageScript, schemes) }),
    ]);
  }

  /** Sends a message to the page itself. It is lost when no document there can take it. */
  send(message: Message): void {
    for (const document of this.#documents.values()) {
      if (document.frameId === this.#page.id) this.#post(document, message).catch(() => {});
    }
  }

  /** The page script hands over its receiver first of all, before a script of the page could. */
  async #takeReceiver({ type, args: [first], executionContextId }: Events['Runtime.consoleAPICalled']) {
    const document = this.#documents.get(executionContextId);
    if (!document || document.receiver || type !== 'debug' || !first?.objectId) return;
    document.receiver = first.objectId;
    // Clearing the console would take that away again.
    const { result } = await this.#page.session.send('Runtime.callFunctionOn', {
      objectId: first.objectId,
      functionDeclaration: 'function () { return this; }',
      objectGroup: BINDING,
    });
    document.receiver = result.objectId;
  }

  async #take({ name, payload, executionContextId }: Events['Runtime.bindingCalled']): Promise<void> {
    const document = this.#documents.get(executionContextId);
    if (name !== BINDING || !document) return;
    const [letter] = document.parcels.unpack(payload) as [PageLetter] | [];
    if (!letter) return;
    const caller = {
      url: this.#urls.get(document.frameId) ?? '',
      isTopFrame: document.frameId === this.#page.id,
    };
    const { call, args, id } = letter;
    const handle = this.#handlers[call] as (caller: Caller, ...args: unknown[]) => unknown;
    try {
      const value = await handle(caller, ...args);
      if (id !== undefined) await this.#post(document, { id, value });
    } catch (error) {
      if (id !== undefined) await this.#post(document, { id, error: messageOf(error) });
    }
  }

  async #post(document: Document, letter: Answer | Message): Promise<void> {
    const { receiver: objectId, parcels } = document;
    if (objectId === undefined) return;
    for (const text of parcels.pack(letter)) {
      await this.#page.session.send('Runtime.callFunctionOn', {
        objectId,
        functionDeclaration: 'function (text) { this(text); }',
        arguments: [{ value: text }],
      });
    }
  }
}
