import { announce } from '#modules/kit/dom/announce';

/**
 * Announces to screen readers that a post or comment was sent, and restores the focus, which the disabled button has
 * lost.
 */
export function confirmSent(form: HTMLFormElement, text: string): void {
  announce(text);
  const field = form.querySelector<HTMLElement>('input, textarea');
  if (document.activeElement === document.body) field?.focus({ preventScroll: true });
}
