import { date, givenList, id, number, optional, type Read, record, text } from '#shared/lib/reading';

/** Crashes that clients have told of, equal ones together: `/api/admin/client-errors` */

export const CRASHES_PAGE_SIZE = 50;

export const CrashReportGroup = record({
  id,
  appVersion: text,
  platform: text,
  osRelease: text,
  /** Of the browser beneath the client. The service knows it by this name. */
  electronVersion: text,
  name: text,
  message: text,
  stack: text,
  route: text,
  firstSeenAt: date,
  lastSeenAt: date,
  count: number,
  installCount: number,
  /** "" while nobody has mended it. */
  resolvedAt: date,
});
export type CrashReportGroup = Read<typeof CrashReportGroup>;

export const CrashReportsAnswer = record({ reports: givenList(CrashReportGroup), total: optional(number) });
export type CrashReportsAnswer = Read<typeof CrashReportsAnswer>;
