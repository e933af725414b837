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
  return {
    count(key: string): void {
      const time = now().getTime();
      const recent = (attempts.get(key) ?? []).filter((attempt) => time - attempt < withinMs);
      if (recent.length >= most) throw new Refusal(429, message);
      attempts.set(key, [...recent, time]);
    },
    forget(key: string): void {
      attempts.delete(key);
    },
  };
}
