import type { WinLossCounts } from '#shared/stats/win-rate';
import { COMBAT_FIGURES, type Combat, type Play } from './played-match';

/** What some plays come to. */
export interface Tally extends WinLossCounts {
  /** Sums over the plays that were fought online. */
  combat: Combat;
  /** How many those are. */
  fought: number;
}

const NO_COMBAT = Object.fromEntries(COMBAT_FIGURES.map((figure) => [figure, 0])) as Combat;

export function emptyTally(): Tally {
  return { gamesPlayed: 0, wins: 0, losses: 0, combat: { ...NO_COMBAT }, fought: 0 };
}

/** Adds a play to the tally. */
export function count(tally: Tally, { seat: { result, combat } }: Play): void {
  tally.gamesPlayed += 1;
  if (result === 'WIN') tally.wins += 1;
  if (result === 'LOSS') tally.losses += 1;
  if (!combat) return;
  tally.fought += 1;
  for (const figure of COMBAT_FIGURES) tally.combat[figure] += combat[figure];
}

export function tallyOf(plays: Iterable<Play>): Tally {
  const tally = emptyTally();
  for (const play of plays) count(tally, play);
  return tally;
}

/** One tally for each key; plays whose key is null are in none. */
export function talliesBy<K>(plays: Iterable<Play>, keyOf: (play: Play) => K | null): Map<K, Tally> {
  const tallies = new Map<K, Tally>();
  for (const play of plays) {
    const key = keyOf(play);
    if (key === null) continue;
    const tally = tallies.get(key) ?? emptyTally();
    tallies.set(key, tally);
    count(tally, play);
  }
  return tallies;
}

/** Only games, wins and losses, as most answers tell them. */
export const countsOf = ({ gamesPlayed, wins, losses }: WinLossCounts): WinLossCounts => ({
  gamesPlayed,
  wins,
  losses,
});
