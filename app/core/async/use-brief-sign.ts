import { useEffect, useState } from 'react';

/** Whether a sign shows, as "Copied", and what gives it. It shows for as long again when it is given once more. */
export function useBriefSign(durationMs: number): [isShown: boolean, give: () => void] {
  const [given, setGiven] = useState(0);
  const [over, setOver] = useState(0);
  useEffect(() => {
    const timer = setTimeout(() => setOver(given), durationMs);
    return () => clearTimeout(timer);
  }, [given, durationMs]);
  return [given !== over, () => setGiven((before) => before + 1)];
}
