import { SocialSummary } from '#shared/api/social-summary';
import { refreshFromService } from '../core/api/call-service';
import { usePolled } from '../core/async/use-polled';

/** Null as long as the service hasn't told. */
export function useSocialSummary(): SocialSummary | null {
  return usePolled(() => refreshFromService('/api/social/summary', SocialSummary)).value;
}

const MANY = 10;

/** A counter's value, or null for one that the service doesn't tell. With `plus`, many are "10+". */
export function summaryStatValue(value: number | null | undefined, plus = false): string | null {
  if (value == null) return null;
  return plus && value >= MANY ? `${MANY}+` : String(value);
}
