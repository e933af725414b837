import type { GameState } from '#shared/api/game-state';
import { hasHeroes } from '#shared/games/has-heroes';
import { TeamMode } from '#shared/lobby/team-modes';

/** 'host' is for a host who isn't playing, 'teams' for players in team matches, the others for everybody else. */
export type RoomScreen = 'host' | 'teams' | 'cards' | 'duel';

type Facts = Pick<GameState, 'players' | 'hostId' | 'mode' | 'gameType'>;

export function roomScreen({ players, hostId, mode, gameType }: Facts, playerId: string | null): RoomScreen {
  const isSeated = players.some(({ id }) => id === playerId);
  if (!isSeated && hostId === playerId) return 'host';
  if (isSeated && mode === TeamMode.TEAMS) return 'teams';
  return hasHeroes(gameType) ? 'duel' : 'cards';
}
