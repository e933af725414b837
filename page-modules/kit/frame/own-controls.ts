import type { ListenerBag } from './listener-bag';
import { delegateOwn } from './page-root';

/** Behaviour that the controls of a module have without a handler. */
export function followOwnControls(root: HTMLElement, listeners: ListenerBag): void {
  listeners.on(root, 'click', endDoubleClick, true);
  listeners.on(root, 'error', ({ target }) => removeFailedPicture(target), true);
  delegateOwn(root, listeners, 'click', '[data-clears]', clearSearch);
  delegateOwn(root, listeners, 'click', '[data-chooses]', chooseFile);
}

/**
 * Ignores the second click of a double click on submit buttons and toggles: it would send a form twice, or close what
 * the first click opened.
 */
function endDoubleClick(event: MouseEvent): void {
  const isMeantOnce =
    event.target instanceof Element && event.target.closest('[type="submit"], [aria-expanded]');
  if (event.detail < 2 || !isMeantOnce) return;
  event.preventDefault();
  event.stopPropagation();
}

/** Removes a picture that failed to load, so that the placeholder behind it shows. */
function removeFailedPicture(target: EventTarget | null): void {
  if (target instanceof HTMLImageElement && target.matches('[data-may-fail]')) target.remove();
}

function clearSearch(button: HTMLElement): void {
  const field = button.parentElement?.querySelector('input');
  if (!field) return;
  field.value = '';
  field.focus();
  field.dispatchEvent(new Event('input', { bubbles: true }));
}

function chooseFile(button: HTMLElement): void {
  const field = button.nextElementSibling;
  if (field instanceof HTMLInputElement) field.click();
}
