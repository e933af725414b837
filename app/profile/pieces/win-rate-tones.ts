/*
 * Gives the text colour for a record of wins and losses, by way of its class: good, even or bad.
 */
import { type WinRateClass, winRateClass } from '#shared/stats/win-rate';

/** The text colours of win rates. */
const WIN_RATE_TONES: Readonly<Record<WinRateClass, string>> = {
  good: 'var(--green)',
  even: 'var(--gold)',
  bad: 'var(--red)',
};

export const winRateColor = (wins: number, losses: number): string =>
  WIN_RATE_TONES[winRateClass(wins, losses)];
