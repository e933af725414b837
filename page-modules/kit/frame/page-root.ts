import type { ListenerBag } from './listener-bag';

/** Modules can be nested. A module must ignore the controls and forms of those inside it. */
const ROOT = '[data-page-root]';

/** Marks an element as the root of a module. Returns a function that removes the mark. */
export function claimRoot(element: HTMLElement): () => void {
  element.dataset.pageRoot = '';
  return () => delete element.dataset.pageRoot;
}

function isIn(root: HTMLElement, element: Element): boolean {
  return element.parentElement?.closest(ROOT) === root;
}

/** The matching elements of a module, without those of modules inside it. */
export function ownElements<Found extends Element = HTMLElement>(
  root: HTMLElement,
  selector: string,
): Found[] {
  return [...root.querySelectorAll<Found>(selector)].filter((element) => isIn(root, element));
}

/** Like `ListenerBag.delegate`, but ignores the elements of modules inside this one. */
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
