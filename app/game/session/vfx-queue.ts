import type { VisualEffect } from '#shared/api/game-events';
import { deviceNow } from '#shared/lib/now';
import { createPlayerStore } from '../../core/session/player-store';

/** A visual effect that waits to be played over the table. */
export interface VfxEvent extends VisualEffect {
  id: string;
  timestamp: number;
}

interface VfxQueue {
  /** Oldest first. */
  queue: readonly VfxEvent[];
  enqueue(effect: VisualEffect): void;
  dequeue(id: string): void;
  clear(): void;
}

/**
 * Limits the effects per `RECENT_MS`. They also come from other players, who could otherwise slow down the page or hide
 * the table. Too high for a host to reach by clicking.
 */
const RECENT_EFFECTS_MAX = 30;

/**
 * Longer than any effect plays. Older events have an unknown type, or came while no table was shown, and are dropped.
 */
const RECENT_MS = 10_000;

export const useVfxQueue = createPlayerStore<VfxQueue>((set) => {
  /** Times of the recent effects, including those already played. */
  let moments: readonly number[] = [];

  return {
    queue: [],
    enqueue({ type, data }) {
      const now = deviceNow();
      const isRecent = (moment: number) => Math.abs(now - moment) < RECENT_MS;
      moments = moments.filter(isRecent);
      if (moments.length >= RECENT_EFFECTS_MAX) return;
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
