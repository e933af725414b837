type Events = HTMLElementEventMap;

/** Collects clean-up functions of a page module and runs them when it closes. */
export class ListenerBag {
  readonly #teardowns: (() => void)[] = [];

  on<Type extends keyof Events>(
    target: HTMLElement | Document,
    type: Type,
    handler: (event: Events[Type]) => void,
    capture = false,
  ): void {
    const listener = handler as EventListener;
    target.addEventListener(type, listener, capture);
    this.add(() => target.removeEventListener(type, listener, capture));
  }

  /** Listens for events in all elements that match the selector, including those added later. */
  delegate<Type extends keyof Events>(
    container: HTMLElement,
    type: Type,
    selector: string,
    handler: (element: HTMLElement, event: Events[Type]) => void,
  ): void {
    this.on(container, type, (event) => {
      const element = event.target instanceof Element && event.target.closest<HTMLElement>(selector);
      if (element && element !== container && container.contains(element)) handler(element, event);
    });
  }

  add(teardown: () => void): void {
    this.#teardowns.push(teardown);
  }

  clear(): void {
    for (const teardown of this.#teardowns.splice(0)) teardown();
  }
}

/** The handle of bound behaviour. `destroy` removes the listeners but leaves the markup. */
export interface Binding {
  destroy(): void;
}
