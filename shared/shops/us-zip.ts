/** Accepts ZIP codes with and without the last four digits. */
export function isUsZip(text: string): boolean {
  return /^\d{5}(?:-\d{4})?$/.test(text);
}
