/** The word for a difficulty from 1 to 6. */
export function difficultyLabel(difficulty: number | undefined): string {
  // This has to come first: comparisons with undefined are false, so it would end up as 'Hard'.
  if (difficulty === undefined) return 'Unknown';
  if (difficulty <= 2) return 'Easy';
  return difficulty <= 4 ? 'Medium' : 'Hard';
}

/**
 * The limits are the same as for the word and must change together with it: 1 and 2, 3 and 4, then
 * the rest.
 */
export function difficultyColor(difficulty: number | undefined): string {
  if (difficulty === undefined) return 'var(--text-dim)';
  if (difficulty <= 2) return 'var(--green)';
  return difficulty <= 4 ? 'var(--yellow)' : 'var(--red)';
}
