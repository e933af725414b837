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
  /** Adds an entry to the audit log, such as `log('player_banned', 'player', player.id, 'For 24 hours')`. */
  log(action: string, targetType: string, targetId: string, details?: string): void;
}

/**
 * Guards for the calls of administrators and moderators, and their audit log. Every call that changes something must
 * write an entry: a successful one without is turned into an error.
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
      if (c.res.ok && !isLogged) throw new Error(`${c.req.method} ${c.req.path} must write to the audit log`);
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

/** A reference to a player in the responses of admin calls. */
export function refOf({ id, displayName }: PlayerRecord) {
  return { id, displayName };
}
