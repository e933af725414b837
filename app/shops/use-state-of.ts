import { useState } from 'react';

/** State of what the key stands for. It begins anew with every other key, also with one that comes back. */
export function useStateOf<T>(key: string, initial: T): [T, (value: T) => void] {
  const [held, setHeld] = useState({ key, value: initial });
  if (held.key !== key) setHeld({ key, value: initial });
  return [held.key === key ? held.value : initial, (value) => setHeld({ key, value })];
}
