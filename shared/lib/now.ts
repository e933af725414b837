/** The service's time is heard late by the way that an answer takes: by more only when a clock was set anew. */
const LATE_MS = 5000;

/** How far the service's clock is ahead of this device's, which players may have set as they like. */
let aheadMs = 0;

/** Whoever hears the service's time says so here. Until then it is taken to be this device's. */
export function learnServiceTime(time: number): void {
  const ahead = time - deviceNow();
  // What is heard is never early, so that the latest is the best.
  if (ahead > aheadMs || ahead < aheadMs - LATE_MS) aheadMs = ahead;
}

/** The present moment for the service and all its players. */
export const serviceNow = () => deviceNow() + aheadMs;

/** This device's own clock, which may be wrong: to measure how long something takes here, and nothing else. */
// biome-ignore lint/plugin: whoever calls this means it.
export const deviceNow = () => Date.now();
