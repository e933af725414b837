const collator = new Intl.Collator();

/** Locale-aware order of two names; one collator for all, because making one for each comparison is slow. */
export function compareNames(a: string, b: string): number {
  return collator.compare(a, b);
}
