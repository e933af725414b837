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

/** The commands and events of one page, or of the browser as a whole. */
export class Session {
  readonly #write: (message: Outgoing) => void;
  readonly #events = new Emitter<{ [Event in keyof Events]: [Events[Event]] }>();
  readonly #pending = new Map<number, (answer: Omit<Answer, 'id'>) => void>();
  #sent = 0;
  #hasEnded = false;
  #resolveEnded = () => {};
  /** Once the page or the browser is gone. */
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

  /** What the next event of this kind tells; fails as a command does when the page or the browser is gone. */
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

  /** For commands that nobody waits for: they fail only when their page or the browser is gone. */
  post<Command extends keyof Commands>(method: Command, ...params: Parameters<Commands[Command]>): void {
    this.send(method, ...params).catch(() => {});
  }

  receive(message: Incoming): void {
    if ('id' in message) this.#pending.get(message.id)?.(message);
    else this.#events.emit(message.method, message.params);
  }

  /** Fails everything that still waits for an answer. */
  end(): void {
    this.#hasEnded = true;
    this.#resolveEnded();
    for (const answer of this.#pending.values()) answer({ error: { message: 'nothing answers any more' } });
  }
}
