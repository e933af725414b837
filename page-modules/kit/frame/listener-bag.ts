type Events = HTMLElementEventMap;

/** Holds what a page module has to undo when its screen goes. */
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

  /** Listens for events on and in the elements that match, among them those that are drawn later. */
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

/** What binding a screen answers: its markup stays, its behaviour ends. */
export interface Binding {
  destroy(): void;
}
