/*
 * Takes crash reports by POST, keeps them in memory for other families and writes a log line for
 * each.
 */
import type { UnknownRecord } from '#shared/lib/records';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';

/** What clients report about their own crashes. */
export function clientErrors({ http, log }: Ground) {
  const reports: UnknownRecord[] = [];

  http.post('/api/client-errors', async (c) => {
    const report = await bodyFields(c);
    // A body that isn't a JSON object arrives here as an empty record and is refused too.
    if (typeof report.name !== 'string') throw new Refusal(400, 'This is no crash report.');
    reports.push(report);
    log(`[client error] ${report.name}: ${report.message} (${report.route})`);
    return c.body(null, 204);
  });

  return { reports };
}
