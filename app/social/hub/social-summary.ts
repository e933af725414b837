import { useEffect, useState } from 'react';
import { SocialSummary } from '#shared/api/social-summary';
import { callService } from '../../core/api/call-service';

/** Null as long as the service hasn't told. */
export function useSocialSummary(): SocialSummary | null {
  const [summary, setSummary] = useState<SocialSummary | null>(null);
  useEffect(() => {
    const leaving = new AbortController();
    const { signal } = leaving;
    callService('/api/social/summary', SocialSummary, { signal }).then(setSummary, () => {});
    return () => leaving.abort();
  }, []);
  return summary;
}

const MANY = 10;

/** A counter's value, or null for one that the service doesn't tell. With `plus`, many are "10+". */
export function summaryStatValue(value: number | null | undefined, plus = false): string | null {
  if (value == null) return null;
  return plus && value >= MANY ? `${MANY}+` : String(value);
}
