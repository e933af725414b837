import type { StoreVisit } from '#modules/store-hub/store-page';

/**
 * What was moved to an end of its list can't be moved on, and a disabled button loses the focus: the button beside it,
 * which moves the other way, takes it.
 */
export function leadToWayBack({ frame }: StoreVisit, pressed: HTMLElement, wayBack: Element | null): void {
  frame.redraw();
  if (pressed.matches(':disabled') && wayBack instanceof HTMLElement) wayBack.focus();
}
