import type { PlayerStatsSummary } from '#shared/api/stats';
import type { GameType } from '#shared/games/game-types';
import { pctText } from '#shared/stats/measures';
import { NO_GAMES, type WinLossCounts } from '#shared/stats/win-rate';
import { GAME_TYPE_ORDER } from '../../../content/games/game-lists';

/** Older players have everything counted together, which all was Dice Throne. */
export function countsIn({ byGame, combined }: PlayerStatsSummary, game: GameType): WinLossCounts {
  return byGame[game] ?? (game === 'DICE_THRONE' && Object.keys(byGame).length === 0 ? combined : NO_GAMES);
}

export function countForGame(stats: PlayerStatsSummary, game: GameType): number {
  const { gamesPlayed } = countsIn(stats, game);
  return gamesPlayed || (game === 'DICE_THRONE' ? (stats.stats.games_played ?? 0) : 0);
}

/** All games together. */
export function totalOf(stats: PlayerStatsSummary): WinLossCounts {
  let total = NO_GAMES;
  for (const game of GAME_TYPE_ORDER) {
    const { gamesPlayed, wins, losses } = countsIn(stats, game);
    total = {
      gamesPlayed: total.gamesPlayed + gamesPlayed,
      wins: total.wins + wins,
      losses: total.losses + losses,
    };
  }
  return total;
}

/** "50.0%" */
export function winRateText({ wins, gamesPlayed }: Pick<WinLossCounts, 'wins' | 'gamesPlayed'>): string {
  return pctText(wins, gamesPlayed);
}
