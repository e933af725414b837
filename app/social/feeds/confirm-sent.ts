import { announce } from '#modules/kit/dom/announce';

/** Announces that a post or a comment was sent, and returns the focus that the form's disabled button has lost. */
export function confirmSent(form: HTMLFormElement, text: string): void {
  announce(text);
  const field = form.querySelector<HTMLElement>('input, textarea');
  if (document.activeElement === document.body) field?.focus({ preventScroll: true });
}
