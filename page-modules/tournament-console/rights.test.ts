/*
 * Tests how a viewer's rights follow from the tournament's `viewerCan` list, `isPrimary` flag and
 * role. The role counts only through the organizerRoles library, which is installed before each
 * test and removed after it.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { qlmrNamespace } from '#shared/lib/qlmr';
import { organizerRolesModule } from '#shared/permissions/page-module';
import { consoleCan, consoleIsPrimary } from './rights';

beforeEach(() => {
  qlmrNamespace().organizerRoles = organizerRolesModule;
});
afterEach(() => {
  delete qlmrNamespace().organizerRoles;
});

// A `viewerCan` list decides alone, even when empty: the first host may do nothing. If it is null
// or absent, the role decides.
test.each([
  [{ role: 'host', viewerCan: [] }, false],
  [{ role: null, viewerCan: ['seed.manage'] }, true],
  [{ role: 'scorekeeper' }, true],
  [{ role: 'venue', viewerCan: null }, false],
  [{ role: null }, false],
  [null, false],
])('viewer with %j can manage seeds: %s', (tournament, expected) => {
  expect(consoleCan(tournament, 'seed.manage')).toBe(expected);
});

test('without the organizerRoles library a role grants nothing', () => {
  delete qlmrNamespace().organizerRoles;
  expect(consoleCan({ role: 'host' }, 'seed.manage')).toBe(false);
});

// `isPrimary` decides if given. A `viewerCan` list without it never makes an owner, even if it
// contains 'staff.manage'.
test.each([
  [{ role: 'host', isPrimary: false }, false],
  [{ role: 'host', viewerCan: ['staff.manage'] }, false],
  [{ role: 'owner' }, true],
])('viewer with %j owns the tournament: %s', (tournament, expected) => {
  expect(consoleIsPrimary(tournament)).toBe(expected);
});
