import type { PlayerProfileSummary } from '#shared/api/player-profiles';
import type { GameType } from '#shared/games/game-types';
import { countText } from '#shared/lib/texts';
import { maxPositiveBy } from '#shared/stats/measures';
import { NO_GAMES, type WinLossCounts, winRatePct } from '#shared/stats/win-rate';
import { GAME_TYPE_ORDER } from '../content/games/game-lists';

/** The most played game, or null if the player has no games. */
export function profileMainGame({ byGame }: PlayerProfileSummary): GameType | null {
  return maxPositiveBy(GAME_TYPE_ORDER, (game) => byGame[game]?.gamesPlayed);
}

export type GameFigures = ReturnType<typeof gameFigures>;

/** The statistics of a profile for one game. */
export function gameFigures(profile: PlayerProfileSummary, game: GameType) {
  const { byGame, byGameSurfaces, ratings = profile.skillRatings, ranks } = profile;
  const counts = { ...NO_GAMES, ...byGame[game] };
  return {
    game,
    ...counts,
    winRate: winRatePct(counts) ?? 0,
    rating: ratings[game] ?? '—',
    rank: ranks[game] ?? null,
    surfaces: byGameSurfaces[game] ?? null,
  };
}

/** The colour for a win rate. Pass the rounded rate, so that equal numbers have the same colour. */
export function winRateTone(winRate: number): 'green' | 'gold' | 'red' {
  if (winRate >= 55) return 'green';
  return winRate >= 45 ? 'gold' : 'red';
}

/** The sum for several games: "7 games · 3W". */
export function gamesText(...counts: (WinLossCounts | undefined)[]): string {
  const games = counts.reduce((sum, count) => sum + (count?.gamesPlayed ?? 0), 0);
  const wins = counts.reduce((sum, count) => sum + (count?.wins ?? 0), 0);
  return games > 0 ? `${countText(games, 'game')} · ${wins}W` : '—';
}
