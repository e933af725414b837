/*
 * Checks how shops and houses without a valid owner get a new one. Both tests start from the same
 * list with the form of the first entry open, then search for a player. One follows the assignment
 * to its end, and the other lets a search answer arrive too late.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { lateAnswer, settled } from '#modules/kit/frame/testing/fake-host';
import { mountedConsole } from '#modules/organizer-hub/admin/testing/mounted-console';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const SHOP = {
  kind: 'shop',
  id: 's1',
  name: 'Pips',
  cause: 'banned',
  primaryName: 'Rook',
  banReason: 'Theft',
};
const HOUSE = { kind: 'house', id: 'h1', cause: 'missing' };
const LIST = 'GET /admin/orphans';
const SEARCH = 'GET /admin/players?q=ada';

async function openFirst(answers: object) {
  // The third entry has an unknown kind and must be left out, so the page counts 2 orphans.
  const orphans = [SHOP, HOUSE, { kind: 'boat', id: 'b1' }];
  const page = await mountedConsole({ [LIST]: { orphans }, ...answers }, 'orphans');
  await page.press('Assign owner');
  // Setting the value fires no input event, so the words reach the search through the submitted
  // form alone.
  const find = async (words: string) => {
    const field = page.root.querySelector<HTMLInputElement>('[type="search"]');
    if (!field) throw new Error('The search form is missing');
    field.value = words;
    field.form?.requestSubmit();
    await settled();
  };
  return { ...page, find };
}

test('a shop can be given to a new owner, but not to a banned player', async () => {
  // The ban covers the account, so this player is listed with a "Banned" mark.
  const banned = { id: 'p3', displayName: 'Ada B', bans: [{ scope: 'ACCOUNT' }] };
  const page = await openFirst({
    [SEARCH]: [{ id: 'p2', displayName: 'Ada' }, banned],
    'POST /admin/ownership/shop/s1': 204,
  });
  expect(page.text()).toContain('2 orphaned');
  expect(page.text()).toContain('Primary owner banned: Rook · Theft');
  // The faked path has no spaces, so this also shows that the words are trimmed.
  await page.find(' ada ');
  expect(page.text()).toContain('Ada BBanned');
  await page.press('Assign');
  expect(await page.agree()).toBe('Make Ada the primary owner of the shop "Pips"?');
  expect(page.bodies['POST /admin/ownership/shop/s1']).toEqual({ playerId: 'p2' });
  expect(page.said()).toBe('Ada is now the primary owner.');
});

test('the results of an outdated player search are ignored', async () => {
  const late = lateAnswer();
  const page = await openFirst({ [SEARCH]: late.answer });
  await page.find('ada');
  // This click comes while the search is still pending and makes its answer outdated.
  page.root.querySelectorAll<HTMLElement>('.qlmr-oh-player__controls button')[1]?.click();
  await late.come([{ id: 'p2', displayName: 'Ada' }]);
  expect(page.text()).not.toContain('Ada');
});
