import type { ListenerBag } from './listener-bag';

/** A page of one module may hold another module, whose controls and forms are not its own. */
const ROOT = '[data-page-root]';

/** Sets an element apart as the place of one module, until the returned function is called. */
export function claimRoot(element: HTMLElement): () => void {
  element.dataset.pageRoot = '';
  return () => delete element.dataset.pageRoot;
}

function isIn(root: HTMLElement, element: Element): boolean {
  return element.parentElement?.closest(ROOT) === root;
}

/** Those of the module's own elements that match. */
export function ownElements<Found extends Element = HTMLElement>(
  root: HTMLElement,
  selector: string,
): Found[] {
  return [...root.querySelectorAll<Found>(selector)].filter((element) => isIn(root, element));
}

/** As `delegate` of the listeners, for the module's own elements. */
export function delegateOwn<Type extends keyof HTMLElementEventMap>(
  root: HTMLElement,
  listeners: ListenerBag,
  type: Type,
  selector: string,
  handler: (element: HTMLElement, event: HTMLElementEventMap[Type]) => void,
): void {
  listeners.delegate(root, type, selector, (element, event) => {
    if (isIn(root, element)) handler(element, event);
  });
}
