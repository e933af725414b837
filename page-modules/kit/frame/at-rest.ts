import type { ListenerBag } from './listener-bag';

const AT_REST = '[aria-disabled="true"]';

/**
 * Blocks clicks and input on elements with `aria-disabled`: buttons whose handler runs, and forms that are being sent
 * with everything in them. Unlike `disabled`, this keeps their focus.
 */
export function keepAtRest(root: HTMLElement, listeners: ListenerBag): void {
  const stop = (event: Event) => {
    const isAtRest = event.target instanceof Element && rests(event.target);
    if (!isAtRest || (event instanceof KeyboardEvent && isForWindow(event))) return;
    event.preventDefault();
    event.stopPropagation();
  };
  for (const type of ['click', 'mousedown', 'keydown', 'beforeinput'] as const) {
    listeners.on(root, type, stop, true);
  }
}

/** Keys for the browser, such as moving the focus, copying or reloading. */
function isForWindow({ key, ctrlKey, metaKey, altKey }: KeyboardEvent): boolean {
  return ctrlKey || metaKey || altKey || /^(Tab|Escape|F\d+)$/.test(key);
}

function rests(target: Element): boolean {
  if (target.closest(AT_REST)) return true;
  // The close button of a dialog is blocked, too, while a form in it is being sent.
  const dialog = target.closest('.qlmr-overlay__close')?.closest('dialog');
  return Boolean(dialog?.querySelector(`form${AT_REST}`));
}
