import { availableParallelism, loadavg } from 'node:os';

/** The busiest machine did everything within a fraction of it. */
const LONGEST_MS = 90_000;

/**
 * How many milliseconds a test waits for what a quiet machine does in a moment. Only what hangs reaches them: they grow
 * with the work that stands in line for each processor.
 */
export function patience() {
  const [load = 0] = loadavg();
  return Math.min(30_000 * Math.max(1, (2 * load) / availableParallelism()), LONGEST_MS);
}
