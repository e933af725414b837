import { useState } from 'react';

type Next<T> = T | ((now: T) => T);

/**
 * Like `useState`, but resets to `initial` whenever `key` changes, also back to an earlier key. Setters that belong to
 * an old key do nothing, so late answers can't overwrite newer state.
 */
export function useStateOf<T extends string | number | object | null>(
  key: unknown,
  initial: T,
): [T, (next: Next<T>) => void] {
  const [held, setHeld] = useState({ key, value: initial });
  if (held.key !== key) setHeld({ key, value: initial });
  const set = (next: Next<T>) =>
    setHeld((now) =>
      now.key === key ? { key, value: typeof next === 'function' ? next(now.value) : next } : now,
    );
  return [held.key === key ? held.value : initial, set];
}
