import type { CaptureLabel } from '#shared/evidence/capture-labels';

const AUTO_THROTTLE_MS = 50_000;
const MANUAL_THROTTLE_MS = 5_000;

/** Minimum time between two periodic frames, and between two frames of events. */
const THROTTLE_MS = { auto: AUTO_THROTTLE_MS, event: MANUAL_THROTTLE_MS };

/** What the store keeps in memory about a game, until the game is deleted or the application quits. */
export class GameMemory {
  /** Null until the first frame is stored. */
  nextSeq: number | null = null;
  readonly #lastFrameAt: Record<keyof typeof THROTTLE_MS, number | null> = { auto: null, event: null };

  /**
   * Reserves the time slot for a frame. Returns a function that frees it again, or null if the last frame is too
   * recent.
   */
  claimFrame(label: CaptureLabel, time: number): (() => void) | null {
    const clock = label === 'auto' ? 'auto' : 'event';
    const earlier = this.#lastFrameAt[clock];
    // `Math.abs`: otherwise no frames would be captured for a long time after the system clock was set back.
    if (earlier !== null && Math.abs(time - earlier) < THROTTLE_MS[clock]) return null;
    this.#lastFrameAt[clock] = time;
    return () => {
      if (this.#lastFrameAt[clock] === time) this.#lastFrameAt[clock] = earlier;
    };
  }
}
