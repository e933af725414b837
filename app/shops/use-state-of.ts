import { useState } from 'react';

type Next<T> = T | ((now: T) => T);

/**
 * State of what the key stands for. It begins anew with every other key, also with one that comes back; what still
 * changes the state of an earlier one comes too late.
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
