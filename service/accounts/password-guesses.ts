import { getConnInfo } from '@hono/node-server/conninfo';
import type { Context } from 'hono';
import { MINUTE_MS } from '#shared/lib/dates';
import { attemptLimit } from '../core/attempt-limit';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';

/** How often somebody may try to sign in as somebody. Whoever guesses elsewhere keeps nobody out of their own account. */
export function passwordGuesses({ use }: Ground) {
  const failures = attemptLimit(use(clock).now, { most: 10, withinMs: 15 * MINUTE_MS });
  const keyOf = (c: Context, target: string) => `${target} from ${getConnInfo(c).remote.address}`;
  return {
    count: (c: Context, target: string) => failures.count(keyOf(c, target)),
    forget: (c: Context, target: string) => failures.forget(keyOf(c, target)),
  };
}
