/** Formats a number, or a text that contains one; "" for everything else. */
export function numberText(value: unknown): string {
  const isWritten = typeof value === 'string' && value.trim() !== '';
  if (typeof value !== 'number' && !isWritten) return '';
  const number = Number(value);
  return Number.isFinite(number) ? String(number) : '';
}
