import type { Unsubscribe } from './platform';

type Listener<Values extends unknown[]> = (...values: Values) => void;

/** A typed event emitter. `Events` maps event names to the values passed to listeners. */
export class Emitter<Events extends Record<keyof Events, unknown[]>> {
  readonly #listeners: { [Event in keyof Events]?: Set<Listener<Events[Event]>> } = {};

  on<Event extends keyof Events>(event: Event, listener: Listener<Events[Event]>): Unsubscribe {
    const listeners = this.#listeners[event] ?? new Set();
    this.#listeners[event] = listeners;
    // Wrap the listener, so that adding it twice calls it twice, and each returned function removes only its own entry.
    const entry: Listener<Events[Event]> = (...values) => listener(...values);
    listeners.add(entry);
    return () => void listeners.delete(entry);
  }

  emit<Event extends keyof Events>(event: Event, ...values: Events[Event]) {
    for (const listener of [...(this.#listeners[event] ?? [])]) listener(...values);
  }
}
