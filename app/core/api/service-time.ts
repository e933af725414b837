import { SECOND_MS } from '#shared/lib/dates';

/** Less than that may come of the way that an answer has taken. */
const NOTICEABLE_MS = 5 * SECOND_MS;

/** How far the service's clock is ahead of this device's, which players may have set as they like. */
let aheadMs = 0;

export function learnServiceTime({ headers }: Response): void {
  const ahead = Date.parse(headers.get('Date') ?? '') - Date.now();
  if (!Number.isNaN(ahead)) aheadMs = Math.abs(ahead) < NOTICEABLE_MS ? 0 : ahead;
}

/** The present moment for the service, to compare with the moments that it tells. */
export const serviceNow = () => Date.now() + aheadMs;
