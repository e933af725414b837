import type { GameState } from '#shared/api/game-state';
import { hasHeroes } from '#shared/games/has-heroes';

/**
 * Whether the log contains the damage and healing of the match. For card games the service may keep only totals, and
 * "Damage Taken 0" would be wrong.
 */
export const isCombatLogged = ({
  gameType,
  healthChangeLog,
}: Pick<GameState, 'gameType' | 'healthChangeLog'>) => hasHeroes(gameType) || healthChangeLog.length > 0;
