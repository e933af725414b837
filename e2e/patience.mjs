import { availableParallelism, loadavg } from 'node:os';

/** Well above the time that anything took on the busiest machine. */
const LONGEST_MS = 90_000;

/**
 * Timeout in milliseconds for anything that takes only a moment on an idle machine. It grows with the load per CPU, so
 * that only tests that hang reach it.
 */
export function patience() {
  const [load = 0] = loadavg();
  return Math.min(30_000 * Math.max(1, (2 * load) / availableParallelism()), LONGEST_MS);
}
