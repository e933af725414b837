import { useRef, useState } from 'react';

interface Loading<T> {
  value: T | null;
  failed: boolean;
}

/** For data that is loaded on demand. `load` does nothing if the data is already there or loading. */
export function useLoad<T>(request: () => Promise<T>): Loading<T> & { load: () => void } {
  const [loading, setLoading] = useState<Loading<T>>({ value: null, failed: false });
  const latest = useRef(request);
  latest.current = request;

  const isTaken = useRef(false);
  const [load] = useState(() => () => {
    if (isTaken.current) return;
    isTaken.current = true;
    setLoading({ value: null, failed: false });
    latest.current().then(
      (value) => setLoading({ value, failed: false }),
      () => {
        isTaken.current = false;
        setLoading({ value: null, failed: true });
      },
    );
  });
  return { ...loading, load };
}
