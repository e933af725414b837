/*
 * Counts games, wins and losses for a player by game and by surface. Fixed starting figures and
 * the outcomes of games that end here are stored apart and added up when somebody asks. Taking a
 * result back therefore just removes its outcome, and no totals have to be corrected. Outcomes
 * recorded here count as online games.
 */
import type { PlayerRecord } from '#shared/api/players';
import type { GameType } from '#shared/games/game-types';
import type { ProfileSurface } from '#shared/stats/surface-stats';
import type { WinLossCounts } from '#shared/stats/win-rate';
import type { Ground } from '../core/family';
import { players } from './players';

/**
 * A game may be missing from a player's results, but a game that is there has figures for every
 * surface, with `NONE` for no games.
 */
type ResultsOfGame = Readonly<Record<ProfileSurface, WinLossCounts>>;
export type Results = Readonly<Partial<Record<GameType, ResultsOfGame>>>;

/**
 * Without a third argument, games that weren't won count as lost: (9, 6) means 3 losses. Draws
 * need the losses spelled out: (40, 26, 13) leaves 1 draw.
 */
const counts = (gamesPlayed: number, wins: number, losses = gamesPlayed - wins): WinLossCounts => ({
  gamesPlayed,
  wins,
  losses,
});
/**
 * Many entries share this object, so it must not be changed in place.
 */
const NONE = counts(0, 0);

export function totalOf(results: Iterable<WinLossCounts>): WinLossCounts {
  let total = NONE;
  for (const { gamesPlayed, wins, losses } of results) {
    // The losses are passed on explicitly, because the default would turn draws into losses. A
    // draw added to 40 games with 26 wins and 13 losses gives 41, 26 and 13, not 15 losses.
    total = counts(total.gamesPlayed + gamesPlayed, total.wins + wins, total.losses + losses);
  }
  return total;
}

interface Outcome {
  gameType: GameType;
  players: readonly PlayerRecord[];
  /** Nobody wins a draw. */
  winners: readonly PlayerRecord[];
}

/** How everybody's games went: those of the made-up players before the start, and all that end here. */
export function results({ use }: Ground) {
  const { cast } = use(players);
  // The key is the player object itself, so a copy of a player finds nothing here.
  const table = new Map<PlayerRecord, Results>([
    [
      cast.juniper,
      {
        DICE_THRONE: { online: counts(40, 26, 13), throne_room: counts(9, 6), casual: counts(5, 3) },
        MTG: { online: counts(7, 3, 3), throne_room: NONE, casual: NONE },
      },
    ],
    [
      cast.otto,
      {
        DICE_THRONE: { online: counts(102, 63), throne_room: counts(21, 12), casual: NONE },
        UNMATCHED: { online: NONE, throne_room: counts(17, 8), casual: NONE },
      },
    ],
    [
      cast.wren,
      {
        MTG: { online: counts(88, 57, 30), throne_room: counts(12, 9), casual: counts(3, 1) },
        LORCANA: { online: counts(41, 19), throne_room: NONE, casual: counts(2, 2) },
        POKEMON_TCG: { online: counts(6, 2), throne_room: NONE, casual: NONE },
      },
    ],
    [cast.pim, { DICE_THRONE: { online: counts(44, 3), throne_room: NONE, casual: NONE } }],
  ]);
  // Keyed by game id, so settling the same game again replaces its outcome instead of counting it
  // twice.
  const outcomes = new Map<string, Outcome>();

  return {
    /** A game may end again, after its result was taken back. */
    settle: (gameId: string, outcome: Outcome) => outcomes.set(gameId, outcome),
    // Does nothing for a game that has no outcome yet.
    unsettle: (gameId: string) => outcomes.delete(gameId),

    resultsOf(player: PlayerRecord): Results {
      // A copy, so that the games added below don't end up in the table and get counted again at
      // the next call. Players without starting figures begin with an empty object.
      const all: Partial<Record<GameType, ResultsOfGame>> = { ...table.get(player) };
      for (const { gameType, players: seated, winners } of outcomes.values()) {
        if (!seated.includes(player)) continue;
        const before = all[gameType] ?? { online: NONE, throne_room: NONE, casual: NONE };
        const wins = winners.includes(player) ? 1 : 0;
        // Without winners the game is a draw, which adds a game but neither a win nor a loss.
        const losses = winners.length > 0 ? 1 - wins : 0;
        // Builds new objects and leaves the starting figures as they are. A win for a player with
        // 40 games, 26 wins and 13 losses gives 41, 27 and 13.
        all[gameType] = { ...before, online: totalOf([before.online, counts(1, wins, losses)]) };
      }
      return all;
    },
  };
}
