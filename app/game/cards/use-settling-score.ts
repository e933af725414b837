import { useEffect, useState } from 'react';
import { clampTrackerValue } from '#shared/formats/tracker-values';

const SETTLING_MS = 1000;

/**
 * A score that the player clicks up and down. Clicks are quicker than the service's answers, which would set it back
 * in between, so it stays where the player has put it until they have stopped.
 */
export function useSettlingScore(value: number, onChange: (value: number) => void) {
  const [own, setOwn] = useState<number | null>(null);
  useEffect(() => {
    if (own === null) return;
    const timer = setTimeout(() => setOwn(null), SETTLING_MS);
    return () => clearTimeout(timer);
  }, [own]);
  return {
    score: own ?? value,
    change(next: number) {
      const score = clampTrackerValue(next);
      setOwn(score);
      onChange(score);
    },
  };
}
