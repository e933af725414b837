import { displayPlayerName } from '#shared/account/deleted-players';
import type { GamePlayer, GameState } from '#shared/api/game-state';
import { mainTracker } from '#shared/formats/formats';
import { readTracker } from '#shared/formats/tracker-values';
import { TRACKER_LABELS } from '#shared/formats/trackers';
import { hasHeroes } from '#shared/games/has-heroes';
import { areOnOneSide } from '#shared/games/sides';
import { facingPlayers } from '../facing-players';

export type FinishedMatch = Pick<
  GameState,
  'gameType' | 'format' | 'players' | 'winnerId' | 'turnNumber' | 'healthChangeLog' | 'trackers'
>;

/** A player as the breakdown draws them: their colour is the same in every chart. */
export interface Seat extends Pick<GamePlayer, 'id' | 'maxHealth'> {
  name: string;
  hero: string;
  color: string;
  /** Against the first player's side. */
  isRival: boolean;
  finalHealth: number;
  /** What that is counted in. */
  unit: string;
  isWinner: boolean;
}

/** Of the first player and whoever sits opposite, then of the others at larger tables. */
const COLORS = ['var(--cyan)', 'var(--magenta)', 'var(--green)', 'var(--orange)'];

/** Whether the service keeps a log of every blow. In card games players only count, and it would say that none fell. */
export const hasLog = ({ gameType }: FinishedMatch) => hasHeroes(gameType);

export function seatsOf(match: FinishedMatch): Seat[] {
  const { players, winnerId } = match;
  const winner = players.find(({ id }) => id === winnerId);
  return facingPlayers(players, null).map(({ player, isRival }, index) => ({
    id: player.id,
    name: displayPlayerName(player.displayName || player.id),
    hero: player.characterId ?? '',
    color: COLORS[index % COLORS.length] ?? '',
    isRival,
    maxHealth: player.maxHealth,
    ...healthOf(player, match),
    isWinner: winner !== undefined && areOnOneSide(player, winner),
  }));
}

/** Card games keep theirs in trackers. */
function healthOf({ id, health }: GamePlayer, { gameType, format, trackers = {} }: FinishedMatch) {
  const tracker = mainTracker(gameType, format);
  return tracker
    ? { finalHealth: readTracker(trackers, id, tracker), unit: TRACKER_LABELS[tracker] }
    : { finalHealth: Math.max(0, health), unit: 'HP' };
}
