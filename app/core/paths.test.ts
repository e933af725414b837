/*
 * Checks that hub paths match whole segments, so `/storefront` isn't taken for `/store`.
 */
import { expect, test } from 'vitest';
import { isHubPath } from './paths';

test.each([
  ['/store', true],
  ['/organizer/x', true],
  ['/tournament/organize/new', true],
  ['/tournament', false],
  ['/storefront', false],
])('%s is a hub path: %s', (path, isHub) => {
  expect(isHubPath(path)).toBe(isHub);
});
