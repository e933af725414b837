import { displayPlayerName } from '#shared/account/deleted-players';
import type { GamePlayer, GameState } from '#shared/api/game-state';
import { areOnOneSide } from '#shared/games/sides';
import { facingPlayers } from '../facing-players';

export type FinishedMatch = Pick<
  GameState,
  'gameType' | 'players' | 'winnerId' | 'turnNumber' | 'healthChangeLog'
>;

/** A player as the breakdown draws them: their colour is the same in every chart. */
export interface Seat extends Pick<GamePlayer, 'id' | 'maxHealth'> {
  name: string;
  hero: string;
  color: string;
  /** The same in charts, which are no text and so need less contrast. */
  chartColor: string;
  /** Against the first player's side. */
  isRival: boolean;
  finalHealth: number;
  isWinner: boolean;
}

/** Of the first player and whoever sits opposite, then of the others at larger tables. */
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
