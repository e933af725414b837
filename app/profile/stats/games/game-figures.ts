import type { PlayerStatsSummary } from '#shared/api/stats';
import type { GameType } from '#shared/games/game-types';
import { pctText } from '#shared/stats/measures';
import { NO_GAMES, type WinLossCounts } from '#shared/stats/win-rate';
import { GAME_TYPE_ORDER } from '../../../content/games/game-lists';

/** The results of all games together. Old accounts only have those of Dice Throne, which was the only game then. */
export function allGamesOf(stats: PlayerStatsSummary | null): WinLossCounts {
  if (stats?.combined.gamesPlayed) return stats.combined;
  const { games_played = 0, wins = 0, losses = 0 } = stats?.stats ?? {};
  return { gamesPlayed: games_played, wins, losses };
}

export function countsIn(stats: PlayerStatsSummary, game: GameType): WinLossCounts {
  const isOlder = Object.keys(stats.byGame).length === 0;
  return stats.byGame[game] ?? (game === 'DICE_THRONE' && isOlder ? allGamesOf(stats) : NO_GAMES);
}

/** The sum of all games. */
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

/** Formats a win rate as "50.0%". Without matches it is "0.0%". */
export function winRateText({ wins, gamesPlayed }: Pick<WinLossCounts, 'wins' | 'gamesPlayed'>): string {
  return pctText(wins, gamesPlayed);
}
