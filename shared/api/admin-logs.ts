import { date, givenList, givenNumber, id, orNull, type Read, record, text } from '#shared/lib/reading';
import { AdminPlayerRef } from './admin-players';

export const LOGS_PAGE_SIZE = 50;

export const AdminLogEntry = record({
  id,
  /** For example "player_banned". */
  action: text,
  targetType: text,
  targetId: text,
  details: text,
  /** ISO time. */
  createdAt: date,
  /** The administrator who did it. */
  admin: AdminPlayerRef,
});
export type AdminLogEntry = Read<typeof AdminLogEntry>;

/** GET `/api/admin/logs?page=&action=`: newest first. */
export const AdminLogsAnswer = record({ logs: givenList(AdminLogEntry), total: orNull(givenNumber) });
export type AdminLogsAnswer = Read<typeof AdminLogsAnswer>;
