/*
 * Runs the players section in a mounted console against prepared answers. The tests cover which
 * controls each viewer role gets, blank searches, role changes and lifting a mute. `search` mounts
 * the page and finds one player; the tests then press controls and look at the page text and the
 * recorded requests.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { lateAnswer, settled } from '#modules/kit/frame/testing/fake-host';
import { enterIn, findIn } from '#modules/kit/testing/controls';
import { mountedConsole } from '#modules/organizer-hub/admin/testing/mounted-console';
import { enter } from '#modules/tournament-console/testing/entering';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const SEARCH = 'GET /admin/players?q=rook';

const rook = (given: object = {}) => ({
  id: 'p2',
  displayName: 'Rook',
  email: 'rook@example.com',
  role: 'user',
  _count: { reportsAgainst: 3 },
  ...given,
});

/**
 * Types the name with spaces around it while the prepared answer is for `q=rook`, so the tests
 * that use this helper also depend on the query being trimmed.
 */
async function search(player: object, answers: object = {}, role: 'admin' | 'moderator' = 'admin') {
  const page = await mountedConsole({ [SEARCH]: [player], ...answers }, 'players', {
    role,
    me: { id: 'p1' },
  });
  await find(page, ' rook ');
  return page;
}

async function find({ root }: { root: Element }, words: string) {
  enterIn(root, '[type="search"]', words);
  findIn<HTMLFormElement>(root, 'form:has([type="search"])').requestSubmit();
  await settled();
}

/**
 * Reduces a row to short words: a select becomes "role", or "fixed role" when disabled, and a
 * button becomes its text.
 */
const controls = (root: Element) =>
  [...root.querySelectorAll('.qlmr-oh-player :is(button, select)')].map((one) =>
    one instanceof HTMLSelectElement ? `${one.disabled ? 'fixed ' : ''}role` : one.textContent,
  );

const MUTE = { scope: 'CHAT', reason: 'Swears', expiresAt: null };

// "RookRole" has no gap because the name and the note are adjacent elements; it also proves that a
// moderator sees no email. In the last case the role is empty, so `isStaff` alone must remove the
// mute button.
test.each([
  ['admin', rook(), ['role', 'Mute', 'Ban'], 'rook@example.com · Role: user · 3 reports against'],
  ['admin', rook({ bans: [MUTE] }), ['role', 'Unmute', 'Ban'], 'Active mute: Swears'],
  ['admin', rook({ role: 'admin' }), ['role'], 'Role: admin'],
  ['moderator', rook(), ['Mute'], 'RookRole: user · 3 reports against'],
  ['moderator', rook({ role: '', isStaff: true }), [], 'Rook3 reports against'],
] as const)('a viewer with the role %s sees for %o the controls %o', async (role, player, offered, shown) => {
  const { root, text } = await search(player, {}, role);
  expect(controls(root)).toEqual(offered);
  expect(text()).toContain(shown);
});

test('an empty search sends no request and ignores pending answers', async () => {
  const late = lateAnswer();
  const page = await mountedConsole({ [SEARCH]: late.answer }, 'players');
  await find(page, 'rook');
  await find(page, '  ');
  // The answer to the first search arrives after the blank one and must not bring the player back.
  await late.come([rook()]);
  expect(page.text()).toContain('Search for a player to manage.');
  expect(page.requests.filter((request) => request.includes('players'))).toEqual([SEARCH]);
});

test('a role is changed after a confirmation, and reset without one', async () => {
  const page = await search(rook(), { 'PATCH /admin/players/p2/role': 204 });
  const select = page.root.querySelector('select');
  await enter(page.root, 'Role', 'moderator');
  page.root.querySelector<HTMLElement>('[data-confirm="no"]')?.click();
  await settled();
  // Declining must put the select back to the player's actual role.
  expect(select?.value).toBe('user');
  await enter(page.root, 'Role', 'moderator');
  expect(await page.agree()).toBe('Change Rook from user to moderator?');
  expect(page.bodies['PATCH /admin/players/p2/role']).toEqual({ role: 'moderator' });
  expect(page.said()).toBe('Role updated.');
});

test('lifting a mute reloads the player', async () => {
  const page = await search(rook({ bans: [MUTE] }), { 'DELETE /admin/players/p2/ban?scope=CHAT': 204 });
  await page.press('Unmute');
  expect(await page.agree()).toBe('Lift the mute on Rook?');
  expect(page.said()).toBe('Mute lifted.');
  // One request comes from the search itself and the second from the reload after lifting.
  expect(page.requests.filter((request) => request === SEARCH)).toHaveLength(2);
});
