import { useEffect, useState } from 'react';

/** The value once it hasn't changed for a while, as when somebody has stopped typing. */
export function useQuietValue<T>(value: T, quietMs = 300): T {
  const [quiet, setQuiet] = useState(value);
  useEffect(() => {
    const timer = setTimeout(() => setQuiet(value), quietMs);
    return () => clearTimeout(timer);
  }, [value, quietMs]);
  return quiet;
}
