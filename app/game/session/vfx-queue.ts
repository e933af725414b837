import type { VisualEffect } from '#shared/api/game-events';
import { deviceNow } from '#shared/lib/now';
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

/**
 * Others send effects too: however many they are, the page stays quick and the table in sight. A host who fires them
 * by hand doesn't reach it.
 */
const MOST_IN_A_WHILE = 30;

/** Nothing plays for so long. What is older is of a type that nobody plays, or came while no table was shown. */
const WHILE_MS = 10_000;

export const useVfxQueue = createPlayerStore<VfxQueue>((set) => {
  /** When the last effects came, also those that have played since. */
  let moments: readonly number[] = [];

  return {
    queue: [],
    enqueue({ type, data }) {
      const now = deviceNow();
      const isRecent = (moment: number) => Math.abs(now - moment) < WHILE_MS;
      moments = moments.filter(isRecent);
      if (moments.length >= MOST_IN_A_WHILE) return;
      moments = [...moments, now];
      const event = { type, data, id: crypto.randomUUID(), timestamp: now };
      set(({ queue }) => ({ queue: [...queue.filter(({ timestamp }) => isRecent(timestamp)), event] }));
    },
    dequeue: (id) => set(({ queue }) => ({ queue: queue.filter((event) => event.id !== id) })),
    clear() {
      moments = [];
      set({ queue: [] });
    },
  };
});
