import { listOf } from '#shared/lib/lists';
import { recordOf, recordsIn } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import type { FormatConfigV2 } from '#shared/tournament/formats/format-config';

/** One player of a match. Heroes are given as slugs. */
export interface MatchSide {
  id: string;
  /** The heroes that the player brought. */
  roster: readonly string[];
  lockedHeroes: readonly string[];
  playedHeroes: readonly string[];
}

export interface GameResult {
  /** The number of the game, from 1. */
  n: number;
  winnerId: string | null;
  isDraw: boolean;
  p1Hero: string | null;
  p2Hero: string | null;
  /** The health at the end of the game. */
  p1Hp: number | null;
  p2Hp: number | null;
  /** True if the game ended because time was up. */
  timeCalled: boolean;
}

/** "first" if the player who chooses wants to start, "second" if the opponent should. */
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

/** All choices and results of a match. The next step follows from them. */
export interface MatchState {
  /** Only the fields that affect a match are needed. */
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
  /** Copies of the choice for the first game. */
  firstPlayerRollWinner?: string;
  firstChoice?: OrderChoice;
  /** `picks` are made in turn, `selections` secretly. */
  picks: readonly HeroChoice[];
  selections: readonly HeroChoice[];
}

/**
 * The format for a match in this stage, which can have its own number of games. A match in which both players have won
 * a game stays a best of 3, even if the format was changed meanwhile.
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

/** Replaces broken fields with empty ones. */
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

/** The number of the current game, which is being prepared or played. */
export function currentGame({ games }: MatchState): number {
  return games.length + 1;
}

export function isPlayer({ p1, p2 }: MatchState, id: unknown): id is string {
  return id !== '' && (id === p1.id || id === p2.id);
}

export function opponentOf({ p1, p2 }: MatchState, id: string): string {
  return id === p1.id ? p2.id : p1.id;
}
