import type { VisualEffect } from '#shared/api/game-events';
import { createPlayerStore } from '../../core/session/player-store';

/** An effect that waits to be played over the table. */
export interface VfxEvent extends VisualEffect {
  id: string;
  timestamp: number;
}

interface VfxQueue {
  /** In the order in which they were queued. */
  queue: readonly VfxEvent[];
  enqueue(effect: VisualEffect): void;
  dequeue(id: string): void;
  clear(): void;
}

/** Other players send effects too: however many they are, the page stays quick. */
const MOST_AT_ONCE = 12;

/** Nothing plays for so long. What is older is of a type that nobody plays, or came while no table was shown. */
const FORGOTTEN_AFTER_MS = 10_000;

export const useVfxQueue = createPlayerStore<VfxQueue>((set) => ({
  queue: [],
  enqueue({ type, data }) {
    const event = { type, data, id: crypto.randomUUID(), timestamp: Date.now() };
    set(({ queue }) => {
      const recent = queue.filter(
        ({ timestamp }) => Math.abs(event.timestamp - timestamp) < FORGOTTEN_AFTER_MS,
      );
      return recent.length < MOST_AT_ONCE ? { queue: [...recent, event] } : {};
    });
  },
  dequeue: (id) => set(({ queue }) => ({ queue: queue.filter((event) => event.id !== id) })),
  clear: () => set({ queue: [] }),
}));
