/*
 * Maps a match result to a colour; null and unknown results get the dim one.
 */
import { ownValue } from '#shared/lib/records';

const RESULT_COLORS = { WIN: 'var(--gold)', LOSS: 'var(--red)', DRAW: 'var(--cyan)' };

export const resultColor = (result: string | null): string =>
  ownValue(RESULT_COLORS, result) ?? 'var(--text-dim)';
