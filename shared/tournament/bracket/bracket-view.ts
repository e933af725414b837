/*
 * Turns a bracket and its context into display data: a column for each round, the champion and a
 * progress header. The bracket's size fixes the number of columns; stored rounds fill the first
 * ones, and the rest are derived from the winners of the matches that feed them. The current round
 * is found first, because the status of a match and the header both depend on it. Who won is
 * decided by the bracket alone, while names, tables and game scores come from the context.
 */
import { finiteOrNull, numberOr } from '#shared/lib/numbers';
import { ownValue, recordOf, recordsIn } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import {
  type BracketMatch,
  type EliminationBracket,
  matchKey,
  roundCountOf,
  roundsOf,
} from './elimination-bracket';

interface BracketPlayer {
  name: string;
  seed: number | null;
}

export interface BracketCell extends BracketPlayer {
  /**
   * Null for byes and open matches, and for decided matches whose games don't give a score.
   */
  score: number | null;
  state: 'pending' | 'tbd' | 'winner' | 'loser' | 'bye';
}

interface MatchSides {
  a: BracketCell;
  b: BracketCell;
  status: 'pending' | 'live' | 'final' | 'bye';
}

export interface BracketMatchView extends MatchSides {
  table: number | null;
}

export interface BracketView {
  columns: { title: string; matches: BracketMatchView[] }[];
  champion: BracketPlayer | null;
  /** The progress of the current round. */
  header: { roundLabel: string; tablesTotal: number; tablesReported: number };
}

/** Details of a match that the bracket itself doesn't contain. */
export interface BracketMatchRecord {
  table?: number | null;
  isDraw?: boolean;
  games?: readonly { winnerId?: string | null; isDraw?: boolean }[];
}

export interface BracketViewContext {
  players: Readonly<Record<string, { name: string; seed?: number | null }>>;
  /** Match key, see `matchKey` → details of the match. */
  matches: Readonly<Record<string, BracketMatchRecord>>;
  gamesPerMatch: 1 | 3;
}

/**
 * This one object stands for every undecided side, so cells must not be changed in place.
 */
const TO_BE_DECIDED: BracketCell = { name: 'TBD', seed: null, score: null, state: 'tbd' };
const BYE: BracketCell = { name: 'Bye', seed: null, score: null, state: 'bye' };

/** The title of a round with this many matches. */
export function columnTitle(matchCount: number): string {
  switch (matchCount) {
    case 1:
      return 'Final';
    case 2:
      return 'Semifinal';
    case 4:
      return 'Quarterfinal';
    default:
      return `Round of ${2 * numberOr(matchCount, 0)}`;
  }
}

/** The complete bracket for display, including future rounds. */
export function bracketView(bracket: EliminationBracket, context: BracketViewContext): BracketView {
  // `Partial` makes the compiler treat each part as possibly missing, so the code below has to
  // cope without it.
  const { players, matches: records, gamesPerMatch }: Partial<BracketViewContext> = recordOf(context);
  const rounds = roundsOf(bracket);
  const roundCount = roundCountOf(bracket);
  const liveRound = liveRoundOf(rounds);

  const cellOf = (
    id: string | null | undefined,
    state: BracketCell['state'] = 'pending',
    score: number | null = null,
  ): BracketCell => (id ? { ...playerOf(id, players), score, state } : TO_BE_DECIDED);

  const sidesOf = (match: BracketMatch, round: number, record?: BracketMatchRecord): MatchSides => {
    const { p1, p2, winnerId } = match;
    // True when exactly one player is set. In later rounds a missing player just isn't known yet,
    // so only round 0 can have byes.
    if (round === 0 && Boolean(p1) !== Boolean(p2)) {
      const [a, b] = p1 ? [cellOf(p1, 'winner'), BYE] : [BYE, cellOf(p2, 'winner')];
      return { a, b, status: 'bye' };
    }
    if (p1 && p2 && winnerId) {
      const { won, lost } = scoresOf(match, record, gamesPerMatch);
      // The players keep their sides; only state and score follow the winner. `advanceBracket`
      // accepts no winner other than p1 or p2, so the second case means p2.
      const [a, b] =
        winnerId === p1
          ? [cellOf(p1, 'winner', won), cellOf(p2, 'loser', lost)]
          : [cellOf(p1, 'loser', lost), cellOf(p2, 'winner', won)];
      return { a, b, status: 'final' };
    }
    return { a: cellOf(p1), b: cellOf(p2), status: p1 && p2 && round === liveRound ? 'live' : 'pending' };
  };
  // The sides of a match whose round isn't stored yet. Slot 1, for example, waits for the winners
  // of slots 2 and 3 of the round before. Players with a bye show up here at once, and two rounds
  // ahead both sides are TBD.
  const fedSides = (round: number, slot: number): MatchSides => {
    const winnerOf = (feeding: number) => rounds[round - 1]?.[feeding]?.winnerId;
    return { a: cellOf(winnerOf(slot * 2)), b: cellOf(winnerOf(slot * 2 + 1)), status: 'pending' };
  };

  const columns = Array.from({ length: roundCount }, (_, round) => {
    // Halves with each round: a bracket of 8 has 3 rounds with 4, 2 and 1 matches.
    const matchCount = 2 ** (roundCount - round - 1);
    const matches = Array.from({ length: matchCount }, (_, slot): BracketMatchView => {
      const match = rounds[round]?.[slot];
      const record = ownValue(recordOf(records), matchKey(round, slot));
      const sides = match ? sidesOf(match, round, record) : fedSides(round, slot);
      return { ...sides, table: sides.status === 'bye' ? null : finiteOrNull(record?.table) };
    });
    return { title: columnTitle(matchCount), matches };
  });

  // Looks in the last possible round, not the last stored one, so the winner of an earlier round
  // is never taken for the champion.
  const championId = rounds[roundCount - 1]?.[0]?.winnerId;
  // Undefined once the bracket is over, because `liveRound` is then one past the last column.
  const live = columns[liveRound];
  return {
    columns,
    champion: championId ? playerOf(championId, players) : null,
    header: {
      roundLabel: championId ? 'Complete' : (live?.title ?? ''),
      // Before a round is paired it has no tables.
      ...countTables(rounds[liveRound] ? live?.matches : []),
    },
  };
}

function playerOf(id: string, players: BracketViewContext['players'] | undefined): BracketPlayer {
  const player = ownValue(recordOf(players), id);
  // `||` rather than `??`, so that an empty name is replaced, too.
  return { name: textOf(player?.name) || 'Player', seed: finiteOrNull(player?.seed) };
}

/**
 * Byes are left out because nobody plays them: six players in a bracket of eight have 2 tables in
 * the first round, not 4.
 */
function countTables(matches: readonly BracketMatchView[] = []) {
  const tables = matches.filter(({ status }) => status !== 'bye');
  return {
    tablesTotal: tables.length,
    tablesReported: tables.filter(({ status }) => status === 'final').length,
  };
}

/** The index of the current round. Between two rounds it is the next one. */
function liveRoundOf(rounds: readonly BracketMatch[][]): number {
  // A bracket without rounds counts as over, which makes the current index 0.
  const isOver = rounds.at(-1)?.every(({ winnerId }) => winnerId) ?? true;
  return isOver ? rounds.length : rounds.length - 1;
}

/** The games that the winner and the loser of the match have won; null when they aren't known. */
function scoresOf(
  { p1, p2, winnerId }: BracketMatch,
  record: BracketMatchRecord | undefined,
  gamesPerMatch: unknown,
): { won: number | null; lost: number | null } {
  const unknown = { won: null, lost: null };
  // The bracket still has a winner in this case, but no score is shown.
  if (record?.isDraw) return unknown;
  // A single game needs no records: the winner has it, so `games` isn't read.
  if (gamesPerMatch === 1) return { won: 1, lost: 0 };
  const winsOf = (id: string | null | undefined) =>
    recordsIn(record?.games).filter((game) => !game.isDraw && game.winnerId === id).length;
  const won = winsOf(winnerId);
  const lost = winsOf(winnerId === p1 ? p2 : p1);
  // The winner must be ahead. Counts such as 0 to 1 contradict the bracket, so neither is shown.
  return won > lost ? { won, lost } : unknown;
}
