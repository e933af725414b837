import type { Unsubscribe } from './platform';

type Listener<Values extends unknown[]> = (...values: Values) => void;

/** Events of one thing, typed by a map from their names to their values. */
export class Emitter<Events extends Record<keyof Events, unknown[]>> {
  readonly #listeners: { [Event in keyof Events]?: Set<Listener<Events[Event]>> } = {};

  on<Event extends keyof Events>(event: Event, listener: Listener<Events[Event]>): Unsubscribe {
    const listeners = this.#listeners[event] ?? new Set();
    this.#listeners[event] = listeners;
    // Wrapped, so that a listener added twice is called twice and each is removed by its own function.
    const entry: Listener<Events[Event]> = (...values) => listener(...values);
    listeners.add(entry);
    return () => void listeners.delete(entry);
  }

  emit<Event extends keyof Events>(event: Event, ...values: Events[Event]) {
    for (const listener of [...(this.#listeners[event] ?? [])]) listener(...values);
  }
}
