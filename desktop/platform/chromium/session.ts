import { Emitter } from '../emitter';
import type { Commands, Events } from './protocol';

export interface Outgoing {
  id: number;
  method: keyof Commands;
  params?: unknown;
}

interface Answer {
  id: number;
  result?: unknown;
  error?: { message: string };
}

export type Incoming =
  Answer | { [Event in keyof Events]: { method: Event; params: Events[Event] } }[keyof Events];

/** Sends commands to a page or to the browser, and receives their events. */
export class Session {
  readonly #write: (message: Outgoing) => void;
  readonly #events = new Emitter<{ [Event in keyof Events]: [Events[Event]] }>();
  readonly #pending = new Map<number, (answer: Omit<Answer, 'id'>) => void>();
  #sent = 0;
  #hasEnded = false;
  #resolveEnded = () => {};
  /** Resolves when the page or the browser is closed. */
  readonly ended = new Promise<void>((resolve) => {
    this.#resolveEnded = resolve;
  });

  constructor(write: (message: Outgoing) => void) {
    this.#write = write;
  }

  on<Event extends keyof Events>(event: Event, listener: (params: Events[Event]) => void) {
    return this.#events.on(event, listener);
  }

  send<Command extends keyof Commands>(
    method: Command,
    ...[params]: Parameters<Commands[Command]>
  ): Promise<ReturnType<Commands[Command]>> {
    return new Promise((resolve, reject) => {
      const id = ++this.#sent;
      this.#pending.set(id, ({ result, error }) => {
        this.#pending.delete(id);
        if (error) reject(new Error(`${method}: ${error.message}`));
        else resolve(result as ReturnType<Commands[Command]>);
      });
      if (this.#hasEnded) this.end();
      else this.#write({ id, method, params });
    });
  }

  /** Resolves with the next event of this type. Rejects if the page or the browser is closed before. */
  next<Event extends keyof Events>(event: Event): Promise<Events[Event]> {
    return new Promise((resolve, reject) => {
      const id = ++this.#sent;
      const unsubscribe = this.on(event, (params) => {
        unsubscribe();
        this.#pending.delete(id);
        resolve(params);
      });
      this.#pending.set(id, ({ error }) => reject(new Error(`${event}: ${error?.message}`)));
    });
  }

  /**
   * Sends a command without waiting for the result. Errors are ignored, because it only fails if the target is closed.
   */
  post<Command extends keyof Commands>(method: Command, ...params: Parameters<Commands[Command]>): void {
    this.send(method, ...params).catch(() => {});
  }

  receive(message: Incoming): void {
    if ('id' in message) this.#pending.get(message.id)?.(message);
    else this.#events.emit(message.method, message.params);
  }

  /** Rejects all pending commands. */
  end(): void {
    this.#hasEnded = true;
    this.#resolveEnded();
    for (const answer of this.#pending.values())
      answer({ error: { message: 'the page or the browser was closed' } });
  }
}
