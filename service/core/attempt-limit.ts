import type { Now } from './clock';
import { Refusal } from './refusal';

const TOO_MANY = 'Too many attempts. Try again in a while.';

interface Limit {
  most: number;
  withinMs: number;
  message?: string;
}

/** Rate limit: refuses with 429 after `most` attempts with the same key within `withinMs`. */
export function attemptLimit(now: Now, { most, withinMs, message = TOO_MANY }: Limit) {
  const attempts = new Map<string, number[]>();

  /** Refused attempts don't count, so somebody who keeps trying gets in again as soon as the window has passed. */
  function admits(key: string): boolean {
    const time = now().getTime();
    const recent = (attempts.get(key) ?? []).filter((attempt) => time - attempt < withinMs);
    const isAdmitted = recent.length < most;
    if (isAdmitted) recent.push(time);
    attempts.set(key, recent);
    return isAdmitted;
  }

  return {
    admits,
    count(key: string): void {
      if (!admits(key)) throw new Refusal(429, message);
    },
    forget(key: string): void {
      attempts.delete(key);
    },
  };
}
