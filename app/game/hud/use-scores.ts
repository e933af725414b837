import type { GamePlayer } from '#shared/api/game-state';
import { mainTracker } from '#shared/formats/formats';
import { readTracker } from '#shared/formats/tracker-values';
import { TRACKER_LABELS } from '#shared/formats/trackers';
import { useGameStore } from '../session/game-store';

/** How players stand: by their health, or by what a card game counts in its place. */
export function useScores(): (player: GamePlayer) => number {
  const trackers = useGameStore((store) => store.trackers);
  const main = useMainTracker();
  return ({ id, health }) => (main ? readTracker(trackers, id, main, health) : health);
}

/** What that is counted in. */
export function useScoreUnit(): string {
  const main = useMainTracker();
  return main ? TRACKER_LABELS[main] : 'HP';
}

function useMainTracker() {
  const gameType = useGameStore(({ gameState }) => gameState?.gameType);
  const format = useGameStore(({ gameState }) => gameState?.format);
  return mainTracker(gameType, format);
}
