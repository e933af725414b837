import { useEffect, useState } from 'react';

/** Whether a sign shows, as "Copied", and what gives it. It shows for as long again when it is given once more. */
export function useBriefSign(durationMs: number): [isShown: boolean, give: () => void] {
  const [given, setGiven] = useState(0);
  useEffect(() => {
    if (given === 0) return;
    const timer = setTimeout(() => setGiven(0), durationMs);
    return () => clearTimeout(timer);
  }, [given, durationMs]);
  return [given > 0, () => setGiven((before) => before + 1)];
}
