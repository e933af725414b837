/*
 * Walks through the log by page and by filter, and checks both the drawn text and the exact
 * requests behind it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { settled } from '#modules/kit/frame/testing/fake-host';
import { mountedConsole } from '#modules/organizer-hub/admin/testing/mounted-console';
import { enter } from '#modules/tournament-console/testing/entering';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const LOG = {
  id: 'l1',
  action: 'player_banned',
  targetType: 'player',
  targetId: '0a1b2c3d-0000-4000-8000-00000000abcd',
  admin: { id: 'p9', displayName: 'deleted_5eed1e55' },
};

test('lists log entries page by page, all or filtered by action', async () => {
  const answer = { logs: [LOG], total: 120 };
  const { root, text, press, requests } = await mountedConsole(
    {
      'GET /admin/logs?page=1': answer,
      'GET /admin/logs?page=2': answer,
      'GET /admin/logs?page=1&action=player_banned': { logs: [LOG] },
    },
    'logs',
  );
  // The cells' texts run together here. The id is cut to 8 characters, and the last dash stands
  // for the missing details.
  expect(text()).toContain('Deleted playerplayer_bannedplayer 0a1b2c3d...—');
  await press('Next');
  expect(text()).toContain('2 / 3');

  // The spaces around the action must not reach the request.
  await enter(root, 'Filter by action', ' player_banned ');
  await press('Filter');
  // The filter form does not wait for its answer, so the test has to.
  await settled();
  // The filtered answer has no total, so its single entry makes a single page.
  expect(text()).not.toContain(' / 3');
  await press('Clear');
  expect(requests.slice(-4)).toEqual([
    'GET /admin/logs?page=1',
    'GET /admin/logs?page=2',
    'GET /admin/logs?page=1&action=player_banned',
    'GET /admin/logs?page=1',
  ]);
});
