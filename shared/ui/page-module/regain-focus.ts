/** Gives the focus, lost while a button was disabled, to the first that can have it, unless the user has moved on. */
export function regainFocus(...heirs: (Element | null)[]): void {
  for (const heir of heirs) {
    if (document.activeElement === document.body && heir instanceof HTMLElement) heir.focus();
  }
}

/**
 * Remembers where the focus is before a button does something. Afterwards it returns there, or, when the button has gone
 * with what it did, goes on to what is said of that.
 */
export function focusKeeper(button: HTMLElement | null): () => void {
  const focused = document.activeElement;
  const place = button?.closest('section');
  return () => {
    regainFocus(focused, button);
    const said = document.activeElement === document.body && place?.querySelector('.qlmr-form-message');
    if (said instanceof HTMLElement) said.focus({ preventScroll: true });
  };
}
