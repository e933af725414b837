export const POSTAL_CODE_HELP =
  'Private. Never shown to other players; used only to find shops and events near you.';

const ZIP_CODE = /^(\d{5})(?:-?\d{4})?$/;

export type PostalCodeResult = { ok: true; value: string | null } | { ok: false; error: string };

/** Reduces a US ZIP code to its first five digits. An empty value is valid and returns null. */
export function normalizePostalCode(value: unknown): PostalCodeResult {
  const text = typeof value === 'string' ? value.trim() : value;
  if (text == null || text === '') return { ok: true, value: null };

  const digits = typeof text === 'string' && ZIP_CODE.exec(text)?.[1];
  return digits
    ? { ok: true, value: digits }
    : { ok: false, error: 'Enter a 5-digit US ZIP code (or ZIP+4)' };
}
