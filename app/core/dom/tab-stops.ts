import { focusableSelectors } from '#shared/lib/focus';

export function focusFirst(element: HTMLElement): void {
  (element.querySelector<HTMLElement>(focusableSelectors) ?? element).focus();
}

/** The `ref` of an element that replaces a form: it moves the focus there, since the focused button was removed. */
export function takeFocus(element: HTMLElement | null): void {
  if (element) focusFirst(element);
}

/** Keeps Tab within the element, also when the focused control was removed. */
export function keepTabInside(
  event: Pick<KeyboardEvent, 'shiftKey' | 'preventDefault'>,
  element: HTMLElement,
): void {
  const stops = [...element.querySelectorAll<HTMLElement>(focusableSelectors)].filter(
    (control) => control.tabIndex >= 0 && control.checkVisibility(),
  );
  const focused = document.activeElement;
  const ahead = event.shiftKey ? Node.DOCUMENT_POSITION_PRECEDING : Node.DOCUMENT_POSITION_FOLLOWING;
  const leadsOn = (stop: HTMLElement) =>
    focused && focused.compareDocumentPosition(stop) & ahead && !isSameGroup(focused, stop);
  if (element.contains(focused) && stops.some(leadsOn)) return;

  const next = event.shiftKey ? stops.at(-1) : stops[0];
  if (!next) return;
  event.preventDefault();
  next.focus();
}

/** Radio buttons with the same name are one Tab stop. */
function isSameGroup(a: Element, b: Element): boolean {
  const areInputs = a instanceof HTMLInputElement && b instanceof HTMLInputElement;
  return areInputs && a.type === 'radio' && a.name === b.name;
}
