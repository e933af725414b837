/**
 * Returns a new array in ascending order; the comparison is numeric because the default one sorts
 * 10 before 9.
 */
export function sortedUnique(values: readonly number[]): number[] {
  return [...new Set(values)].sort((a, b) => a - b);
}
