/** The value when it is text, else "". */
export function textOf(value: unknown): string {
  return typeof value === 'string' ? value : '';
}

export function pluralWord(count: number, singular: string, plural: string): string {
  return count === 1 ? singular : plural;
}
