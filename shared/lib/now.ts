/** Answers arrive late by their travel time. A difference above this means that a clock was changed. */
const LATE_MS = 5000;

/** How many milliseconds the service's clock is ahead of this device's, which may be set wrongly. */
let aheadMs = 0;

/** Call this with each service time that an answer carries. Until then, the device's clock is used. */
export function learnServiceTime(time: number): void {
  const ahead = time - deviceNow();
  // An answer can only arrive late, never early, so the largest difference is the most accurate.
  if (ahead > aheadMs || ahead < aheadMs - LATE_MS) aheadMs = ahead;
}

/** The current time by the service's clock, in milliseconds. */
export const serviceNow = () => deviceNow() + aheadMs;

/** The device's own clock, which may be wrong. Use it only to measure durations. */
// biome-ignore lint/plugin: all other code calls this function instead of `Date.now`.
export const deviceNow = () => Date.now();
