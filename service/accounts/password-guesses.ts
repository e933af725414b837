import { getConnInfo } from '@hono/node-server/conninfo';
import type { Context } from 'hono';
import { MINUTE_MS } from '#shared/lib/dates';
import { attemptLimit } from '../core/attempt-limit';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';

/** Limits failed sign-ins per account and IP address, so that somebody guessing elsewhere can't lock the owner out. */
export function passwordGuesses({ use }: Ground) {
  const failures = attemptLimit(use(clock).now, { most: 10, withinMs: 15 * MINUTE_MS });
  const keyOf = (c: Context, target: string) => `${target} from ${getConnInfo(c).remote.address}`;
  return {
    count: (c: Context, target: string) => failures.count(keyOf(c, target)),
    forget: (c: Context, target: string) => failures.forget(keyOf(c, target)),
  };
}
