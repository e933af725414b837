/*
 * Works out the label, tables and progress of the current round from the tournament record alone.
 * In the elimination stage the numbers and label of the bracket header come first; otherwise they
 * are derived from the matches.
 */
import type { TournamentMatch, TournamentRecord } from '#shared/api/tournaments';

/** The current round and its progress. */
export interface Round {
  label: string;
  matches: readonly TournamentMatch[];
  tables: number;
  reported: number;
  /** Number of tables without a result. They block the next round. */
  playing: number;
}

export function roundOf(tournament: TournamentRecord): Round {
  const { stage, rounds, currentRound, bracketView, nextAction } = tournament;
  // Rounds count from 1, so round 3 is at index 2. Before the first round the lookup finds nothing
  // and the list is empty.
  const matches = rounds[currentRound - 1]?.matches ?? [];
  const header = stage === 'elimination' ? bracketView?.header : undefined;
  const tables = header?.tablesTotal ?? matches.length;
  const reported = header?.tablesReported ?? matches.filter(({ status }) => status === 'complete').length;
  return {
    label: header?.roundLabel || roundLabel(tournament, matches),
    matches,
    tables,
    reported,
    playing: nextAction === 'complete' ? 0 : Math.max(0, tables - reported),
  };
}

/** "R3", "Top 8", "Groups R1/3" */
export function roundLabel(
  { stage, currentRound, totalRounds }: TournamentRecord,
  { length }: readonly TournamentMatch[],
): string {
  // Two players sit at each match, so 4 matches make "Top 8".
  if (stage === 'elimination') return length > 0 ? `Top ${2 * length}` : 'Top Cut';
  if (stage === 'groups') return `Groups R${currentRound || 1}${totalRounds ? `/${totalRounds}` : ''}`;
  return stage === 'swiss' && currentRound > 0 ? `R${currentRound}` : 'Registration';
}
