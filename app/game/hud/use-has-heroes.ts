import { hasHeroes } from '#shared/games/has-heroes';
import { useGameStore } from '../session/game-store';

/** Whether the match has heroes, and with them combat points and turn phases. Card games have neither. */
export const useHasHeroes = (): boolean => useGameStore(({ gameState }) => hasHeroes(gameState?.gameType));
