import type { StoreVisit } from '#modules/store-hub/store-page';

/**
 * Keeps the keyboard focus when an item reaches the end of its list: the clicked button is disabled then and would lose
 * the focus, so the button for the other direction gets it.
 */
export function leadToWayBack({ frame }: StoreVisit, pressed: HTMLElement, wayBack: Element | null): void {
  frame.redraw();
  if (pressed.matches(':disabled') && wayBack instanceof HTMLElement) wayBack.focus();
}
