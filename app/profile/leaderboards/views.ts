import { hasFactions, pickLabelFor } from '#shared/factions/factions';
import type { GameType } from '#shared/games/game-types';
import { hasHeroes } from '#shared/games/has-heroes';
import { hasRankedLeaderboard } from '#shared/stats/leaderboard';

export const LEADERBOARD_VIEWS = ['players', 'heroes', 'drafts', 'bans', 'formats', 'decks'] as const;
export type LeaderboardView = (typeof LEADERBOARD_VIEWS)[number];

/** Where the counted matches were played: ranked online, in tournaments, or in person. */
export const LEADERBOARD_SCOPES = ['ranked', 'tournament', 'throne_room'] as const;
export type LeaderboardScope = (typeof LEADERBOARD_SCOPES)[number];

interface ViewTab {
  value: LeaderboardView;
  label: string;
}

const PLAYERS: ViewTab = { value: 'players', label: 'Players' };

/** The label of the view for factions, fighters and the like. */
export const factionViewLabel = (game: GameType) => `${pickLabelFor(game) ?? 'Faction'}s`;

/** The views that a game has. */
export function viewsOf(game: GameType): readonly ViewTab[] {
  if (hasHeroes(game)) {
    return [
      PLAYERS,
      { value: 'heroes', label: 'Heroes' },
      { value: 'drafts', label: 'Drafts' },
      { value: 'bans', label: 'Bans' },
    ];
  }
  if (hasFactions(game)) return [PLAYERS, { value: 'heroes', label: factionViewLabel(game) }];
  if (hasDeckBoards(game)) {
    return [PLAYERS, { value: 'decks', label: 'Decks' }, { value: 'formats', label: 'Formats' }];
  }
  return [PLAYERS];
}

/** Whether the game has statistics of decks and formats. */
export const hasDeckBoards = (game: GameType) => !hasHeroes(game) && hasRankedLeaderboard(game);
