import type { GameState } from '#shared/api/game-state';
import { hasHeroes } from '#shared/games/has-heroes';

/**
 * Whether the log tells what players did to each other. Services may keep only the totals of a card game, and "Damage
 * Taken 0" would be wrong there.
 */
export const isCombatLogged = ({
  gameType,
  healthChangeLog,
}: Pick<GameState, 'gameType' | 'healthChangeLog'>) => hasHeroes(gameType) || healthChangeLog.length > 0;
