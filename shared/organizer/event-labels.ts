import { isWholeNumber, numberOr, twoDigits } from '#shared/lib/numbers';
import { isRecord } from '#shared/lib/records';
import { countText, textOf } from '#shared/lib/texts';
import { GLOSSARY } from './glossary';

/** "$1500" or "$5.05". */
function centsText(cents: number): string {
  const rest = cents % 100;
  return `$${Math.floor(cents / 100)}${rest > 0 ? `.${twoDigits(rest)}` : ''}`;
}

/** The entry fee: "Free entry" or "Paid entry · $5.50". */
export function entryChip(event: unknown): string {
  if (!isRecord(event) || event.entryType !== 'paid') return GLOSSARY.freeEntry;
  const cents = isRecord(event.entryFee) ? event.entryFee.cents : null;
  return isWholeNumber(cents) && cents > 0
    ? `${GLOSSARY.paidEntry} · ${centsText(cents)}`
    : GLOSSARY.paidEntry;
}

function seatsOf(value: unknown): number {
  return Math.max(0, Math.floor(numberOr(value, 0)));
}

/** "7 / 16 sign-ups", or only the number of sign-ups if there is no limit. */
export function seatsLabel(signUps: unknown, capacity?: unknown): string {
  const count = seatsOf(signUps);
  const seats = seatsOf(capacity);
  return seats > 0 ? `${count} / ${seats} sign-ups` : countText(count, 'sign-up');
}

/** The tournament's entry fee, or else the event's own text about its cost. "" if unknown. */
export function priceLabel({ tournament, cost }: { tournament: object | null; cost: string | null }): string {
  return tournament ? entryChip(tournament) : costLabel(cost);
}

/** The event's own text about its cost. */
export function costLabel(cost: unknown): string {
  const text = textOf(cost).trim();
  return text && `Cost: ${text}`;
}
