/*
 * Lets administrators list grouped crash reports by status, a page at a time, and mark one as
 * resolved. Both routes work on the groups kept by `clientErrors`, so a resolved crash changes its
 * place in the next filtered list.
 */
import { CRASHES_PAGE_SIZE, type CrashReportGroup, type CrashReportsAnswer } from '#shared/api/admin-crashes';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { pageOf } from '../core/search-query';
import { clientErrors } from '../support/client-errors';
import { staffCalls } from './staff-calls';

/** Crash reports of clients, latest first. */
export function adminCrashes({ http, use }: Ground) {
  const { admin } = use(staffCalls);
  const { groups, resolve } = use(clientErrors);

  http.get('/api/admin/client-errors', admin, (c) => {
    const status = c.req.query('status') ?? 'all';
    // An empty `resolvedAt` means unresolved. Any status other than "all" and "resolved" therefore
    // selects the unresolved groups.
    const found = groups()
      .filter(({ resolvedAt }) => status === 'all' || (status === 'resolved') === (resolvedAt !== ''))
      .sort((a: CrashReportGroup, b: CrashReportGroup) => b.lastSeenAt.localeCompare(a.lastSeenAt));
    // The total counts everything that matched the filter, not just this page.
    return c.json<CrashReportsAnswer>({
      reports: pageOf(c, found, CRASHES_PAGE_SIZE).items,
      total: found.length,
    });
  });

  http.post('/api/admin/client-errors/:id/resolve', admin, (c) => {
    const id = c.req.param('id');
    if (!resolve(id)) throw new Refusal(404, 'There is no such crash.');
    c.var.log('crash_resolved', 'crash', id);
    return c.body(null, 204);
  });
}
