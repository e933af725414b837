import { hasHeroes } from '#shared/games/has-heroes';
import { useGameStore } from '../session/game-store';

/** Heroes have combat points, and go through phases that the match knows of. Card games have neither. */
export const useHasHeroes = (): boolean => useGameStore(({ gameState }) => hasHeroes(gameState?.gameType));
