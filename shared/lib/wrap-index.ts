/** The index some steps further through a list that goes round; 0 for an empty list. */
export function wrapIndex(index: number, length: number, step: number): number {
  return length > 0 ? (((index + step) % length) + length) % length : 0;
}
