import { groupDigits, isWholeNumber, twoDigits } from './numbers';

/** Amounts are whole cents everywhere but where people read and type them. */

/** "$1,234.05", "-$3.00", or a dash where the service tells none. */
export function formatMoney(cents: number | null | undefined): string {
  if (!isWholeNumber(cents)) return '—';
  const amount = Math.abs(cents);
  return `${cents < 0 ? '-' : ''}$${groupDigits(amount / 100)}.${twoDigits(amount % 100)}`;
}

/** The same without cents where there are none: "$5", "$5.05". */
export function formatMoneyShort(cents: number): string {
  return formatMoney(cents).replace(/\.00$/, '');
}

/** As fields hold it: "5.50". */
export function typedDollars(cents: number): string {
  return (cents / 100).toFixed(2);
}

/** The cents of an amount as people type it, "5", "5.5" or "$12.50"; null for all that could mean another one. */
export function parseDollars(text: string): number | null {
  const [, dollars, cents = ''] = /^\$?(\d{1,7})(?:\.(\d{1,2}))?$/.exec(text.trim()) ?? [];
  return dollars === undefined ? null : Number(dollars) * 100 + Number(cents.padEnd(2, '0'));
}
