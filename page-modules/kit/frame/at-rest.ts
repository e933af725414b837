import type { ListenerBag } from './listener-bag';

const AT_REST = '[aria-disabled="true"]';

/**
 * Keeps what is at rest from being used: a button whose handler runs, and a form that is being sent, with all that
 * stands in it. Both keep the focus, which a disabled control loses.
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

/** As to go on to the next control, to copy or to load the page anew. */
function isForWindow({ key, ctrlKey, metaKey, altKey }: KeyboardEvent): boolean {
  return ctrlKey || metaKey || altKey || /^(Tab|Escape|F\d+)$/.test(key);
}

function rests(target: Element): boolean {
  if (target.closest(AT_REST)) return true;
  // A dialog stays until it is known what came of its form.
  const dialog = target.closest('.qlmr-overlay__close')?.closest('dialog');
  return Boolean(dialog?.querySelector(`form${AT_REST}`));
}
