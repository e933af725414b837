import { SocialSummary } from '#shared/api/social-summary';
import { callService } from '../core/api/call-service';
import { useAnswer } from '../core/async/use-answer';

/** Null as long as the service hasn't told. */
export function useSocialSummary(): SocialSummary | null {
  const { answer } = useAnswer('summary', (signal) =>
    callService('/api/social/summary', SocialSummary, { signal }),
  );
  return answer;
}

const MANY = 10;

/** A counter's value, or null for one that the service doesn't tell. With `plus`, many are "10+". */
export function summaryStatValue(value: number | null | undefined, plus = false): string | null {
  if (value == null) return null;
  return plus && value >= MANY ? `${MANY}+` : String(value);
}
