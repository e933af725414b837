import { useEffect, useState } from 'react';
import { clampTrackerValue } from '#shared/formats/tracker-values';

const SETTLING_MS = 1000;

/**
 * A score that is changed by quick clicks. Answers of the service to earlier clicks would set it back, so the local
 * value wins until the player has stopped clicking for `SETTLING_MS`.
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
