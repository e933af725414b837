import type { CaptureLabel } from '#shared/evidence/capture-labels';

const AUTO_THROTTLE_MS = 50_000;
const MANUAL_THROTTLE_MS = 5_000;

/** Least time between two frames: the periodic ones and those of events have a clock each. */
const THROTTLE_MS = { auto: AUTO_THROTTLE_MS, event: MANUAL_THROTTLE_MS };

/** What the store knows of a game until the game is deleted or the application ends. */
export class GameMemory {
  /** Unknown until the first frame is stored. */
  nextSeq: number | null = null;
  readonly #lastFrameAt: Record<keyof typeof THROTTLE_MS, number | null> = { auto: null, event: null };

  /** Answers how to give the claim back, or null when the last frame is too recent. */
  claimFrame(label: CaptureLabel, time: number): (() => void) | null {
    const clock = label === 'auto' ? 'auto' : 'event';
    const earlier = this.#lastFrameAt[clock];
    // In both directions, or a clock that is set back would end the captures until it has caught up.
    if (earlier !== null && Math.abs(time - earlier) < THROTTLE_MS[clock]) return null;
    this.#lastFrameAt[clock] = time;
    return () => {
      if (this.#lastFrameAt[clock] === time) this.#lastFrameAt[clock] = earlier;
    };
  }
}
