import { date, givenList, id, number, optional, type Read, record, text } from '#shared/lib/reading';

/** Crash reports from clients, grouped by identical errors: `/api/admin/client-errors` */

export const CRASHES_PAGE_SIZE = 50;

export const CrashReportGroup = record({
  id,
  appVersion: text,
  platform: text,
  osRelease: text,
  /** The version of the browser runtime. The field name is the service's. */
  electronVersion: text,
  name: text,
  message: text,
  stack: text,
  route: text,
  firstSeenAt: date,
  lastSeenAt: date,
  count: number,
  installCount: number,
  /** "" while the crash is unresolved. */
  resolvedAt: date,
});
export type CrashReportGroup = Read<typeof CrashReportGroup>;

export const CrashReportsAnswer = record({ reports: givenList(CrashReportGroup), total: optional(number) });
export type CrashReportsAnswer = Read<typeof CrashReportsAnswer>;
