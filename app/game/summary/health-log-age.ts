import { serviceNow } from '#shared/lib/now';

/** "5m ago"; "just now" also for a future time, because clocks may differ. */
export function healthLogAge(timestamp: number): string {
  const seconds = Math.floor((serviceNow() - timestamp) / 1000);
  if (seconds < 10) return 'just now';
  if (seconds < 60) return `${seconds}s ago`;
  const minutes = Math.floor(seconds / 60);
  return minutes < 60 ? `${minutes}m ago` : `${Math.floor(minutes / 60)}h ago`;
}
