import { useEffect, useState } from 'react';

/** The value, once it hasn't changed for `quietMs`. For text fields: don't search while the user is typing. */
export function useQuietValue<T>(value: T, quietMs = 300): T {
  const [quiet, setQuiet] = useState(value);
  useEffect(() => {
    const timer = setTimeout(() => setQuiet(value), quietMs);
    return () => clearTimeout(timer);
  }, [value, quietMs]);
  return quiet;
}
