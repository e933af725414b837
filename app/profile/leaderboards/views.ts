import { hasFactions, pickLabelFor } from '#shared/factions/factions';
import type { GameType } from '#shared/games/game-types';
import { hasHeroes } from '#shared/games/has-heroes';
import { hasRankedLeaderboard } from '#shared/stats/leaderboard';

export const LEADERBOARD_VIEWS = ['players', 'heroes', 'drafts', 'bans', 'formats', 'decks'] as const;
export type LeaderboardView = (typeof LEADERBOARD_VIEWS)[number];

/** Where the matches of a board were played. */
export const LEADERBOARD_SCOPES = ['ranked', 'tournament', 'throne_room'] as const;
export type LeaderboardScope = (typeof LEADERBOARD_SCOPES)[number];

interface ViewTab {
  value: LeaderboardView;
  label: string;
}

const PLAYERS: ViewTab = { value: 'players', label: 'Players' };

/** "Fighters", or whatever the players of a game choose from. */
export const factionViewLabel = (game: GameType) => `${pickLabelFor(game) ?? 'Faction'}s`;

/** What is told of a game beside its players. */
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

/** Whether decks and formats are compared. */
export const hasDeckBoards = (game: GameType) => !hasHeroes(game) && hasRankedLeaderboard(game);
