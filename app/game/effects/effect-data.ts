import { clamp, isWholeNumber } from '#shared/lib/numbers';
import { cutText, textOf } from '#shared/lib/texts';

/** The data of an effect comes from other players and may be anything: limit it to what fits into the animation. */

export function shownAmount(amount: unknown): number {
  return isWholeNumber(amount) ? clamp(amount, 0, 9999) : 0;
}

export function shownText(text: unknown, maxLength = 60): string {
  return cutText(textOf(text), maxLength).trim();
}
