import type { Now } from './clock';
import { Refusal } from './refusal';

const TOO_MANY = 'Too many attempts. Try again in a while.';

interface Limit {
  most: number;
  withinMs: number;
  message?: string;
}

/** Refuses whoever tries the same thing too often. */
export function attemptLimit(now: Now, { most, withinMs, message = TOO_MANY }: Limit) {
  const attempts = new Map<string, number[]>();

  /** Counts an attempt that isn't one too many. */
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
