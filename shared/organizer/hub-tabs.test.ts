/*
 * Checks that tabs and admin sections follow from the same roles. The last case holds both roles:
 * null (no limit) must win over the moderator's list.
 */
import { expect, test } from 'vitest';
import { hubAdminSubIds, hubTabsFor } from './hub-tabs';

const MODERATED = ['reports', 'players', 'mutereviews', 'demos', 'support'];

test.each([
  [undefined, ['overview'], []],
  [{}, ['overview'], []],
  [{ moderator: true }, ['overview', 'admin'], MODERATED],
  [{ admin: true, moderator: true }, ['overview', 'admin'], null],
])('the roles %j open the tabs %j and, of the admin console, %j', (roles, tabs, subIds) => {
  expect(hubTabsFor({ roles }).map(({ id }) => id)).toEqual(tabs);
  expect(hubAdminSubIds(roles)).toEqual(subIds);
});
