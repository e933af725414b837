/*
 * Tries each pairing of roles and scopes, plus the unknown target 'founder', and compares the
 * complete result. A permission too many fails just like a missing one, and the order follows
 * `PLATFORM_ROLES`.
 */
import { expect, test } from 'vitest';
import { BAN_SCOPES, canPlatformBan, PLATFORM_ROLES } from './platform-roles';

test('moderators can mute users, administrators can also ban them and moderators', () => {
  const allowed = PLATFORM_ROLES.flatMap((actor) =>
    [...PLATFORM_ROLES, 'founder'].flatMap((target) =>
      BAN_SCOPES.filter((scope) => canPlatformBan(actor, target, scope)).map(
        (scope) => `${actor} ${target} ${scope}`,
      ),
    ),
  );
  expect(allowed).toEqual([
    'moderator user CHAT',
    'admin user CHAT',
    'admin user ACCOUNT',
    'admin moderator CHAT',
    'admin moderator ACCOUNT',
  ]);
});
