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

export const useVfxQueue = createPlayerStore<VfxQueue>((set) => ({
  queue: [],
  enqueue({ type, data }) {
    const event = { type, data, id: crypto.randomUUID(), timestamp: Date.now() };
    set(({ queue }) => ({ queue: [...queue, event] }));
  },
  dequeue: (id) => set(({ queue }) => ({ queue: queue.filter((event) => event.id !== id) })),
  clear: () => set({ queue: [] }),
}));
