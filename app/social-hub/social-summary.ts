import { SocialSummary } from '#shared/api/social-summary';
import { callService } from '../core/api/call-service';
import { useAnswer } from '../core/async/use-answer';

/** Null until loaded. */
export function useSocialSummary(): SocialSummary | null {
  const { answer } = useAnswer('summary', (signal) =>
    callService('/api/social/summary', SocialSummary, { signal }),
  );
  return answer;
}

const MANY = 10;

/** The text of a counter, or null if its value is unknown. With `plus`, high values are shortened to "10+". */
export function summaryStatValue(value: number | null | undefined, plus = false): string | null {
  if (value == null) return null;
  return plus && value >= MANY ? `${MANY}+` : String(value);
}
