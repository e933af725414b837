import type { WinLossCounts } from '#shared/stats/win-rate';
import { COMBAT_FIGURES, type Combat, type Play } from './played-match';

/** Totals over a number of plays. */
export interface Tally extends WinLossCounts {
  /** Sums over the plays with combat figures, which are those played online. */
  combat: Combat;
  /** How many plays have combat figures. */
  fought: number;
}

const NO_COMBAT = Object.fromEntries(COMBAT_FIGURES.map((figure) => [figure, 0])) as Combat;

export function emptyTally(): Tally {
  return { gamesPlayed: 0, wins: 0, losses: 0, combat: { ...NO_COMBAT }, fought: 0 };
}

/** Adds a play to the totals. */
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

/** Totals for each key; plays with the key null are left out. */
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

/** Only the numbers of games, wins and losses, as most responses contain them. */
export const countsOf = ({ gamesPlayed, wins, losses }: WinLossCounts): WinLossCounts => ({
  gamesPlayed,
  wins,
  losses,
});
