import { listOf } from '#shared/lib/lists';
import { recordOf, recordsIn } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import type { FormatConfigV2 } from '#shared/tournament/formats/format-config';

/** A player of the match. Heroes are known by their slugs. */
export interface MatchSide {
  id: string;
  /** The heroes that the player brought. */
  roster: readonly string[];
  lockedHeroes: readonly string[];
  playedHeroes: readonly string[];
}

export interface GameResult {
  /** From 1. */
  n: number;
  winnerId: string | null;
  isDraw: boolean;
  p1Hero: string | null;
  p2Hero: string | null;
  /** Health left at the end. */
  p1Hp: number | null;
  p2Hp: number | null;
  /** The game ended on time. */
  timeCalled: boolean;
}

/** Whether the player who chooses goes first or lets the other one. */
export type OrderChoice = 'first' | 'second';

export interface HeroBan {
  by: string;
  hero: string;
}

export interface HeroChoice extends HeroBan {
  game: number;
}

export interface FirstPlayerChoice {
  game: number;
  by: string;
  choice: OrderChoice;
}

/** Everything that was settled of a match so far. What is to be done next follows from it. */
export interface MatchState {
  /** Only the fields that a match follows need to be there. */
  format: Partial<FormatConfigV2>;
  /** Matches of the elimination stage can't end in a draw. */
  stage: 'swiss' | 'groups' | 'elimination';
  p1: MatchSide;
  p2: MatchSide;
  games: readonly GameResult[];
  bans: readonly HeroBan[];
  banRollWinner?: string;
  banOrderChoice?: OrderChoice;
  firstPlayers: readonly FirstPlayerChoice[];
  /** Copies of what was chosen for the first game. */
  firstPlayerRollWinner?: string;
  firstChoice?: OrderChoice;
  /** Heroes chosen in turn, and heroes chosen blind. */
  picks: readonly HeroChoice[];
  selections: readonly HeroChoice[];
}

/**
 * The format as a match is played by it. The elimination stage may have its own number of games, and a series in which
 * both have won one needs its third, even when the format was changed meanwhile.
 */
export function formatOfMatch(
  format: FormatConfigV2,
  stage: MatchState['stage'],
  games: readonly Pick<GameResult, 'winnerId'>[],
): FormatConfigV2 {
  const winners = new Set(games.flatMap(({ winnerId }) => winnerId ?? []));
  const gamesPerMatch =
    winners.size > 1 ? 3 : (stage === 'elimination' && format.topCutGamesPerMatch) || format.gamesPerMatch;
  return { ...format, gamesPerMatch };
}

/** The match with nothing in place of what is broken in it. */
export function soundMatch(state: MatchState): MatchState {
  const match = recordOf(state);
  return {
    ...match,
    stage: match.stage ?? 'swiss',
    format: recordOf(match.format),
    p1: soundSide(match.p1),
    p2: soundSide(match.p2),
    games: recordsIn(match.games),
    bans: recordsIn(match.bans),
    firstPlayers: recordsIn(match.firstPlayers),
    picks: recordsIn(match.picks),
    selections: recordsIn(match.selections),
  };
}

export function soundSide(value: MatchSide | undefined): MatchSide {
  const side = recordOf(value);
  return {
    ...side,
    id: textOf(side.id),
    roster: listOf(side.roster),
    lockedHeroes: listOf(side.lockedHeroes),
    playedHeroes: listOf(side.playedHeroes),
  };
}

/** The number of the game that is being prepared or played. */
export function currentGame({ games }: MatchState): number {
  return games.length + 1;
}

export function isPlayer({ p1, p2 }: MatchState, id: unknown): id is string {
  return id !== '' && (id === p1.id || id === p2.id);
}

export function opponentOf({ p1, p2 }: MatchState, id: string): string {
  return id === p1.id ? p2.id : p1.id;
}
