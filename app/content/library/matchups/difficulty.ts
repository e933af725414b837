/** How hard a hero is to play, of 6, in a word. */
export function difficultyLabel(difficulty: number | undefined): string {
  if (difficulty === undefined) return 'Unknown';
  if (difficulty <= 2) return 'Easy';
  return difficulty <= 4 ? 'Medium' : 'Hard';
}

export function difficultyColor(difficulty: number | undefined): string {
  if (difficulty === undefined) return 'var(--text-dim)';
  if (difficulty <= 2) return 'var(--green)';
  return difficulty <= 4 ? 'var(--yellow)' : 'var(--red)';
}
