import { groupBy, listOf } from '#shared/lib/lists';
import { finiteOrNull, numberOr } from '#shared/lib/numbers';
import { ownValue, recordsIn } from '#shared/lib/records';
import { sumOf } from '#shared/stats/measures';
import type { Tiebreaker } from '#shared/tournament/formats/format-config';

const WIN_POINTS = 3;
const DRAW_POINTS = 1;

export interface StandingsPlayer {
  id: string;
  /** The numbers of won and drawn matches. */
  wins: number;
  draws: number;
  /** Stored points. Only used for players who aren't ranked, as their opponents need them. */
  matchPoints?: number;
  /** True if the player has left the tournament. */
  dropped?: boolean;
  approved?: boolean;
  /** The ids of all opponents so far. */
  opponents: readonly string[];
}

interface GameHealth {
  player1HealthRemaining?: number | null;
  player2HealthRemaining?: number | null;
}

export interface StandingsMatch extends GameHealth {
  player1Id: string;
  /** Missing or null for a bye. */
  player2Id?: string | null;
  winnerId?: string | null;
  isDraw?: boolean;
  games?: readonly GameHealth[];
}

export interface StandingsRow {
  id: string;
  rank: number;
  matchPoints: number;
  wins: number;
  /** The sum of all opponents' match points. */
  buchholz: number;
  /** The same without the best and the worst opponent. */
  medianBuchholz: number;
  /** The player's remaining health minus the opponent's, summed over all games. */
  healthDiff: number;
}

type UnrankedRow = Omit<StandingsRow, 'rank'>;

/**
 * Ranks players by match points, then by the tiebreakers in their order. Players who are still tied keep the order of
 * the list, so no rank is shared.
 */
export function rankStandings(
  players: readonly StandingsPlayer[],
  matches: readonly StandingsMatch[],
  tiebreakers: readonly Tiebreaker[],
): StandingsRow[] {
  const listed = recordsIn(players);
  const played = recordsIn(matches).filter(({ player2Id }) => player2Id);
  const points = new Map(listed.map((player) => [player.id, pointsOf(player)]));
  const healthDiffs = healthDiffsOf(played);

  const rows = listed.filter(isRanked).map((player): UnrankedRow => {
    const strengths = listOf(player.opponents)
      .map((id) => points.get(id) ?? null)
      .filter((value) => value !== null);
    const buchholz = sumOf(strengths);
    return {
      id: player.id,
      matchPoints: points.get(player.id) ?? 0,
      wins: numberOr(player.wins, 0),
      buchholz,
      medianBuchholz:
        strengths.length < 3 ? buchholz : buchholz - Math.max(...strengths) - Math.min(...strengths),
      healthDiff: healthDiffs.get(player.id) ?? 0,
    };
  });

  return splitBy(rows, ({ matchPoints }) => matchPoints)
    .flatMap((tied) => breakTie(tied, listOf(tiebreakers), played))
    .map((row, index) => ({ ...row, rank: index + 1 }));
}

function isRanked({ dropped, approved }: StandingsPlayer): boolean {
  return !dropped && approved !== false;
}

function pointsOf(player: StandingsPlayer): number | null {
  if (!isRanked(player)) return finiteOrNull(player.matchPoints);
  return WIN_POINTS * numberOr(player.wins, 0) + DRAW_POINTS * numberOr(player.draws, 0);
}

function healthDiffsOf(played: readonly StandingsMatch[]): Map<string, number> {
  const diffs = new Map<string, number>();
  const add = (id: string, diff: number) => diffs.set(id, (diffs.get(id) ?? 0) + diff);
  for (const match of played) {
    const games = recordsIn(match.games);
    for (const game of games.length > 0 ? games : [match]) {
      const diff = numberOr(game.player1HealthRemaining, 0) - numberOr(game.player2HealthRemaining, 0);
      add(match.player1Id, diff);
      add(match.player2Id ?? '', -diff);
    }
  }
  return diffs;
}

/** Groups the rows by equal value, the highest value first. */
function splitBy(rows: readonly UnrankedRow[], measure: (row: UnrankedRow) => number): UnrankedRow[][] {
  return [...groupBy(rows, measure)].toSorted(([a], [b]) => b - a).map(([, equal]) => equal);
}

const FIELDS = {
  wins: 'wins',
  buchholz: 'buchholz',
  median_buchholz: 'medianBuchholz',
  health_diff: 'healthDiff',
} as const satisfies Partial<Record<Tiebreaker, keyof UnrankedRow>>;

function breakTie(
  tied: readonly UnrankedRow[],
  [key, ...laterKeys]: readonly Tiebreaker[],
  played: readonly StandingsMatch[],
): readonly UnrankedRow[] {
  if (tied.length < 2 || key === undefined) return tied;
  const field = ownValue(FIELDS, key);
  const headToHead = key === 'h2h' ? headToHeadPoints(tied, played) : null;
  const measure = (row: UnrankedRow) => (field ? row[field] : (headToHead?.get(row.id) ?? 0));
  return splitBy(tied, measure).flatMap((equal) => breakTie(equal, laterKeys, played));
}

/** The points from matches between the tied players only. */
function headToHeadPoints(
  tied: readonly UnrankedRow[],
  played: readonly StandingsMatch[],
): Map<string, number> {
  const points = new Map(tied.map(({ id }) => [id, 0]));
  for (const { player1Id, player2Id, winnerId, isDraw } of played) {
    if (!player2Id || !points.has(player1Id) || !points.has(player2Id)) continue;
    for (const id of [player1Id, player2Id]) {
      const won = isDraw ? DRAW_POINTS : Number(winnerId === id) * WIN_POINTS;
      points.set(id, (points.get(id) ?? 0) + won);
    }
  }
  return points;
}
