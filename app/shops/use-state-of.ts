import { useState } from 'react';

/**
 * State of what the key stands for. It begins anew with every other key, also with one that comes back; only the first
 * key may have been left at something else.
 */
export function useStateOf<T>(key: string, initial: T, atFirst = initial): [T, (value: T) => void] {
  const [held, setHeld] = useState({ key, value: atFirst });
  if (held.key !== key) setHeld({ key, value: initial });
  return [held.key === key ? held.value : initial, (value) => setHeld({ key, value })];
}
