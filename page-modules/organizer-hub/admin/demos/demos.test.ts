/*
 * Runs the demos section in a mounted console with faked answers and a faked clock. The first test
 * follows one demo from the shop search through refused, unusable and successful builds. The
 * others cover the link between game and format, and a host whose rules are incomplete.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Refused, settled } from '#modules/kit/frame/testing/fake-host';
import { enterIn } from '#modules/kit/testing/controls';
import { mountedConsole } from '#modules/organizer-hub/admin/testing/mounted-console';
import { enter } from '#modules/tournament-console/testing/entering';
import { qlmrNamespace } from '#shared/lib/qlmr';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const MINE = 'GET /tournament/demo/mine';
const SHOPS = 'GET /tournament/demo/shops?q=pip';
const BUILD = 'POST /tournament/demo/build';
const SHOP = { id: 's1', name: 'The Ninth Pip', city: 'Milwaukee' };

/**
 * Moves the clock on by 300 ms after typing, because the search does not start without that, and
 * then lets the answer arrive.
 */
async function search(page: Awaited<ReturnType<typeof mountedConsole>>, words: string) {
  enterIn(page.root, '[type="search"]', words);
  await vi.advanceTimersByTimeAsync(300);
  await settled();
}

test('a demo can be built for a shop from the search, and ended', async () => {
  // 90 minutes are one and a half hours, and the list rounds up, so it shows 2 h.
  const expiresAt = new Date(Date.now() + 90 * 60_000).toISOString();
  const demo = { id: 't1', name: 'DEMO', size: 16, preset: 'teams_2v2', expiresAt };
  // The build answer is read from this variable at each request, so the steps below can change it
  // between two presses.
  let built: unknown = new Refused(409, { error: 'demo_limit' });
  const page = await mountedConsole(
    {
      [MINE]: [demo],
      [SHOPS]: [SHOP],
      [BUILD]: () => built,
      'DELETE /tournament/tournaments/t1': 404,
    },
    'demos',
  );
  // The preset is a team format, so 16 players make 16 / 2 = 8 teams.
  expect(page.text()).toContain('16 players · 8 teams');
  expect(page.text()).toContain('Ends in 2 h');
  await search(page, 'p');
  expect(page.text()).toContain('Type at least 2 characters.');
  await search(page, 'pip');
  await page.press('Pick');
  expect(page.root.querySelector<HTMLInputElement>('[name="name"]')?.value).toBe(
    'DEMO — The Ninth Pip Showcase',
  );
  await page.press('Build demo');
  expect(page.said()).toBe('You already have 5 live demos. End one first.');
  // The DELETE is answered with 404, yet the demo counts as ended.
  await page.press('End');
  await page.agree();
  expect(page.said()).toBe('Demo ended.');
  // This answer succeeds but has no id, so it must not be reported as a built demo.
  built = {};
  await page.press('Build demo');
  expect(page.said()).toBe('The server sent an unexpected response.');
  built = { id: 't2' };
  await page.press('Build demo');
  expect(page.said()).toBe('Demo built. Open it from My live demos.');
  expect(page.bodies[BUILD]).toMatchObject({ shopId: 's1', size: 16, gameType: 'DICE_THRONE' });
});

test('choosing another game resets a team format that it lacks', async () => {
  const page = await mountedConsole({ [MINE]: [] }, 'demos');
  const format = () => page.root.querySelector<HTMLSelectElement>('[name="preset"]')?.value;
  // This works without choosing a game first, since the form starts with one that has team
  // formats.
  await enter(page.root, 'Format', 'teams_2v2');
  expect(format()).toBe('teams_2v2');
  await enter(page.root, 'Game', 'MTG');
  expect(format()).not.toBe('teams_2v2');
  expect(page.text()).not.toContain('teams');
});

test("no demo can be built without the host's rules", async () => {
  const { tournamentDemoBuilder } = qlmrNamespace();
  // Sizes alone do not pass the check for complete rules.
  qlmrNamespace().tournamentDemoBuilder = { DEMO_SIZES: [8] };
  const page = await mountedConsole({}, 'demos');
  // The namespace outlives the test, so it is restored before the expectation, which could throw.
  qlmrNamespace().tournamentDemoBuilder = tournamentDemoBuilder;
  expect(page.text()).toContain('Demo builder unavailable.');
});
