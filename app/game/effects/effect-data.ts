import { clamp, isWholeNumber } from '#shared/lib/numbers';
import { cutText, textOf } from '#shared/lib/texts';

/** Effects carry whatever the other players sent: what can't be shown at a glance is cut down to what can. */

export function shownAmount(amount: unknown): number {
  return isWholeNumber(amount) ? clamp(amount, 0, 9999) : 0;
}

export function shownText(text: unknown, maxLength = 60): string {
  return cutText(textOf(text), maxLength).trim();
}
