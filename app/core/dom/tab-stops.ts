import { focusableSelectors } from '#shared/lib/focus';

export function focusFirst(element: HTMLElement): void {
  (element.querySelector<HTMLElement>(focusableSelectors) ?? element).focus();
}

/** As the `ref` of what takes the place of a form: the button that had the focus has gone with that. */
export function takeFocus(element: HTMLElement | null): void {
  if (element) focusFirst(element);
}

/** Lets Tab go round within the element, also when the control that had the focus is gone. */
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

/** Tab stops once at the radio buttons of one name. */
function isSameGroup(a: Element, b: Element): boolean {
  const areInputs = a instanceof HTMLInputElement && b instanceof HTMLInputElement;
  return areInputs && a.type === 'radio' && a.name === b.name;
}
