/*
 * Answers administrators with the counts for their dashboard, calling the counting function again
 * for each request.
 */
import type { AdminCounts } from '#shared/api/organizer-hub';
import type { Ground } from '../core/family';
import { staffCalls } from './staff-calls';
import { thingsToDo } from './things-to-do';

export function adminDashboard({ http, use }: Ground) {
  const count = use(thingsToDo);
  http.get('/api/admin/dashboard', use(staffCalls).admin, (c) => c.json<AdminCounts>(count()));
}
