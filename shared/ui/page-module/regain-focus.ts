/** Gives a button back the focus that it lost while it was disabled, unless the user has moved on. */
export function regainFocus(button: HTMLElement | null): void {
  if (document.activeElement === document.body) button?.focus();
}
