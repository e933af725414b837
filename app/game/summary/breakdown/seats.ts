import { displayPlayerName } from '#shared/account/deleted-players';
import type { GamePlayer, GameState } from '#shared/api/game-state';
import { areOnOneSide } from '#shared/games/sides';
import { facingPlayers } from '../facing-players';

export type FinishedMatch = Pick<
  GameState,
  'gameType' | 'players' | 'winnerId' | 'turnNumber' | 'healthChangeLog'
>;

/** A player with the values that all charts of the breakdown use. */
export interface Seat extends Pick<GamePlayer, 'id' | 'maxHealth'> {
  name: string;
  hero: string;
  color: string;
  /** A brighter `color`: charts need less contrast than text. */
  chartColor: string;
  /** Whether they play against the first player. */
  isRival: boolean;
  finalHealth: number;
  isWinner: boolean;
}

/** In the order of `facingPlayers`: the first player, their opponent, and the others in larger matches. */
const COLORS = ['var(--cyan)', 'var(--magenta)', 'var(--green)', 'var(--orange)'];
const CHART_COLORS = ['#00b8cc', '#ff3da6', 'var(--green)', 'var(--orange)'];

export function seatsOf({ players, winnerId }: FinishedMatch): Seat[] {
  const winner = players.find(({ id }) => id === winnerId);
  return facingPlayers(players, null).map(({ player, isRival }, index) => ({
    id: player.id,
    name: displayPlayerName(player.displayName || player.id),
    hero: player.characterId ?? '',
    color: COLORS[index % COLORS.length] ?? '',
    chartColor: CHART_COLORS[index % CHART_COLORS.length] ?? '',
    isRival,
    maxHealth: player.maxHealth,
    finalHealth: Math.max(0, player.health),
    isWinner: winner !== undefined && areOnOneSide(player, winner),
  }));
}
