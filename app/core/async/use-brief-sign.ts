import { useEffect, useState } from 'react';

/** For a short confirmation such as "Copied": `give` shows it for the duration, which starts again with each call. */
export function useBriefSign(durationMs: number): [isShown: boolean, give: () => void] {
  const [given, setGiven] = useState(0);
  useEffect(() => {
    if (given === 0) return;
    const timer = setTimeout(() => setGiven(0), durationMs);
    return () => clearTimeout(timer);
  }, [given, durationMs]);
  return [given > 0, () => setGiven((before) => before + 1)];
}
