import { randomUUID } from 'node:crypto';
import { createMiddleware } from 'hono/factory';
import { type AdminLogEntry, type AdminLogsAnswer, LOGS_PAGE_SIZE } from '#shared/api/admin-logs';
import type { PlayerRecord } from '#shared/api/players';
import { PLATFORM_ROLES, type PlatformRole } from '#shared/permissions/platform-roles';
import type { Account } from '../accounts/account';
import { sessions } from '../accounts/sessions';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { pageOf } from '../core/search-query';

interface Deed extends Pick<AdminLogEntry, 'action' | 'targetType' | 'targetId' | 'details'> {
  by: PlayerRecord;
  at: Date;
  id: string;
}

interface Variables {
  account: Account;
  /** Writes down what is done: "player_banned", "player", their id, and what there is to say about it. */
  log(action: string, targetType: string, targetId: string, details?: string): void;
}

/**
 * What everything stands on that administrators and moderators do: who may call it, and the log of their deeds. A call
 * that changes something has to write into it.
 */
export function staffCalls({ http, use }: Ground) {
  const { now } = use(clock);
  const { requireMember } = use(sessions);
  const deeds: Deed[] = [];

  const callFor = (least: PlatformRole) =>
    createMiddleware<{ Variables: Variables }>(async (c, next) => {
      const account = requireMember(c);
      if (PLATFORM_ROLES.indexOf(account.role) < PLATFORM_ROLES.indexOf(least)) {
        throw new Refusal(403, 'This is for the staff of Quillmoor.');
      }
      let isLogged = c.req.method === 'GET';
      c.set('account', account);
      c.set('log', (action, targetType, targetId, details = '') => {
        isLogged = true;
        const deed = { action, targetType, targetId, details };
        deeds.unshift({ id: randomUUID(), by: account.player, at: now(), ...deed });
      });
      await next();
      if (c.res.ok && !isLogged) throw new Error(`${c.req.method} ${c.req.path} wrote nothing into the log`);
    });
  const admin = callFor('admin');

  http.get('/api/admin/logs', admin, (c) => {
    const action = c.req.query('action');
    const found = deeds.filter((deed) => !action || deed.action === action);
    return c.json<AdminLogsAnswer>({
      logs: pageOf(c, found, LOGS_PAGE_SIZE).items.map(({ by, at, ...deed }) => ({
        ...deed,
        createdAt: at.toISOString(),
        admin: refOf(by),
      })),
      total: found.length,
    });
  });

  return { admin, moderator: callFor('moderator') };
}

/** Somebody as records of the staff name them. */
export function refOf({ id, displayName }: PlayerRecord) {
  return { id, displayName };
}
