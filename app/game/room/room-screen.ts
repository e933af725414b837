import type { GameState } from '#shared/api/game-state';
import { hasHeroes } from '#shared/games/has-heroes';
import { TeamMode } from '#shared/lobby/team-modes';

/** The screens of a match: the first two are for whoever watches it as its host, and for players in teams. */
export type RoomScreen = 'host' | 'teams' | 'cards' | 'duel';

type Facts = Pick<GameState, 'players' | 'hostId' | 'mode' | 'gameType'>;

export function roomScreen({ players, hostId, mode, gameType }: Facts, playerId: string | null): RoomScreen {
  const isSeated = players.some(({ id }) => id === playerId);
  if (!isSeated && hostId === playerId) return 'host';
  if (isSeated && mode === TeamMode.TEAMS) return 'teams';
  return hasHeroes(gameType) ? 'duel' : 'cards';
}
