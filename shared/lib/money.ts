import { groupDigits, isWholeNumber, twoDigits } from './numbers';

/** Amounts are integer cents everywhere except in displayed and typed text. */

/** "$1,234.05", "-$3.00", or "—" if there is no amount. */
export function formatMoney(cents: number | null | undefined): string {
  if (!isWholeNumber(cents)) return '—';
  const amount = Math.abs(cents);
  return `${cents < 0 ? '-' : ''}$${groupDigits(amount / 100)}.${twoDigits(amount % 100)}`;
}

/** Like `formatMoney`, but without ".00": "$5", "$5.05". */
export function formatMoneyShort(cents: number): string {
  return formatMoney(cents).replace(/\.00$/, '');
}

/** The value of an input field for an amount: "5.50". */
export function typedDollars(cents: number): string {
  return (cents / 100).toFixed(2);
}

/** The cents of a typed amount such as "5", "5.5" or "$12.50"; null if it is ambiguous or no amount. */
export function parseDollars(text: string): number | null {
  const [, dollars, cents = ''] = /^\$?(\d{1,7})(?:\.(\d{1,2}))?$/.exec(text.trim()) ?? [];
  return dollars === undefined ? null : Number(dollars) * 100 + Number(cents.padEnd(2, '0'));
}
