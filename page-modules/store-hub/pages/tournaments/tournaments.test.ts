/*
 * Runs the tournaments page inside a mounted store hub, with a fake host that answers requests
 * from a table keyed by method and path. `tournamentsWith` does the setup and returns helpers to
 * read, press and tick, along with the mocks that stand in for the embedded console and section.
 * Answers given as functions are worked out for each request, so a test can change a variable
 * between two steps and see whether the page has asked again. The cases cover the list, the
 * console's navigation and the card that puts a tournament on screens.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type Answer, Refused, settled } from '#modules/kit/frame/testing/fake-host';
import { confirmDialog } from '#modules/kit/pieces/confirm-dialog';
import type { SectionMountOptions } from '#modules/organizer-hub/embedded-section';
import { mountedStoreHub, sampleShop } from '#modules/store-hub/testing/mounted-store-hub';
import type { ConsoleMountOptions } from '#modules/tournament-console/console-host';
import { qlmrNamespace } from '#shared/lib/qlmr';

const SUMMARY = 'GET /shops/s1/hub-summary';
const SCREENS = 'GET /shops/s1/screens';
const PUT = 'POST /tournament/tournaments/t1/screens';

// The clock is fixed, so that what the page draws doesn't depend on when the tests run.
beforeEach(() => void vi.useFakeTimers({ now: new Date('2030-08-05T17:00:00Z') }));
afterEach(() => void vi.useRealTimers());

/**
 * Opens the list, or a single tournament if `id` is given. The given answers override the
 * defaults. By default the viewer may manage screens but not review venue requests.
 */
async function tournamentsWith(
  answers: Readonly<Record<string, Answer>>,
  { id, viewerCan = ['screens.manage'] }: { id?: string; viewerCan?: string[] } = {},
) {
  const unmount = vi.fn();
  const mountConsole = vi.fn((_: HTMLElement, __: ConsoleMountOptions) => ({ unmount }));
  const mountSection = vi.fn((_: HTMLElement, __: SectionMountOptions) => ({ unmount }));
  // Set before the hub is mounted, because the list looks for `mountSection` while it is drawn.
  Object.assign(qlmrNamespace(), {
    organizerHub: { mountSection, confirmDialog },
    tournamentConsole: { mount: mountConsole },
  });
  const hub = await mountedStoreHub(
    { 'GET /shops/s1': sampleShop(viewerCan), [SUMMARY]: {}, ...answers },
    {
      shopId: 's1',
      page: 'tournaments',
      params: id ? { id } : {},
      consoleOptions: {},
    },
  );
  // The page's code is loaded on demand.
  await vi.dynamicImportSettled();
  await settled();
  return {
    ...hub,
    mountConsole,
    mountSection,
    // Clicks the checkboxes in the given order and waits once at the end. Ticking a selected
    // screen again deselects it.
    async tick(...ids: string[]) {
      for (const sid of ids) hub.find(`input[data-sid="${sid}"]`).click();
      await settled();
    },
  };
}

/**
 * The id is also the name, and `given` overrides the defaults.
 */
function tournament(id: string, status: string, given: object = {}) {
  return { id, name: id, status, tag: 'approved', players: 7, ...given };
}

/**
 * Each character of `ids` is one screen: 'abc' gives the screens a, b and c, named A, B and C, and
 * an empty string gives none.
 */
function screens(ids: string, given: Readonly<Record<string, object>> = {}) {
  return { screens: [...ids].map((id) => ({ id, name: id.toUpperCase(), online: true, ...given[id] })) };
}

test('tournaments are sorted into tabs by status, and the first tab with any is open', async () => {
  const { text, press } = await tournamentsWith({
    [SUMMARY]: {
      shop: { timezone: 'America/New_York' },
      tournaments: [
        tournament('Soon', 'registration', { tag: 'pending', startsAt: '2030-08-06T22:30:00Z' }),
        tournament('Off', 'cancelled'),
        tournament('Done', 'complete', { entryType: 'paid', entryFeeCents: 550, round: 3, rounds: 3 }),
      ],
    },
  });
  // No tournament is live, so the second tab is the first with any, and its row is shown without a
  // press.
  expect(text('[role="tablist"]')).toBe('Live 0Upcoming 1Past 2');
  // 22:30 UTC is 18:30 in New York, still on August 6.
  expect(text('[data-key="list"]')).toMatch(/^Soon.*Aug 6.*7 sign-ups.*Awaiting your approval/);
  await press('Past 2');
  // Rows keep the order of the answer within a tab. The fee of 550 cents is shown as $5.50.
  expect(text('[data-key="list"]')).toMatch(/^Off.*Cancelled.*Done.*Round 3\/3.*\$5\.50/);
});

test('tournaments that failed to load can be loaded again', async () => {
  // The function below reads this variable at each request, so the retry gets the new answer.
  let answer: Answer = 500;
  const { text, press } = await tournamentsWith({ [SUMMARY]: () => answer });
  expect(text('[data-key="list"]')).toContain("We couldn't load your tournaments.");
  answer = {};
  await press('Try Again');
  // An empty answer counts as loaded without tournaments, so the live tab opens with its text for
  // an empty list.
  expect(text('[data-key="list"]')).toBe('No tournament is running right now.');
});

test('after approving a venue request, the tournament is in the list', async () => {
  let tag = 'pending';
  const { text, mountSection } = await tournamentsWith(
    {
      // The tag is read when the summary is requested, so the approval shows only if the page asks
      // again.
      [SUMMARY]: () => ({ tournaments: [tournament('Cup', 'active', { tag })] }),
      'POST /approve': () => {
        tag = 'approved';
        return {};
      },
    },
    { viewerCan: ['tournamentTag.review'] },
  );
  expect(text('[data-key="list"]')).toContain('Awaiting your approval');
  // The mocked section draws nothing, so the test sends the approval itself, through the `api`
  // option that the page passed to it.
  await mountSection.mock.calls[0]?.[1].api?.('POST', '/approve');
  await settled();
  expect(text('[data-key="list"]')).not.toContain('Awaiting your approval');
});

test('the URL follows the console from a new tournament to its page and back to the list', async () => {
  const { text, mountConsole } = await tournamentsWith(
    {
      [SUMMARY]: { tournaments: [tournament('t1', 'active', { name: 'Cup', viewerIsOrganizer: false })] },
      [SCREENS]: screens(''),
    },
    { id: 'new' },
  );
  // A function, because each mount gets new options and the test needs those of the latest one.
  const options = () => mountConsole.mock.lastCall?.[1];
  // The summary here names no shop, so the name comes from the answer about the shop itself.
  expect(options()?.initial).toMatchObject({ view: 'create', shopId: 's1', shopName: 'Lantern' });
  expect(text('[data-key="path"]')).toContain('New tournament');

  options()?.navigate?.('console', 't1');
  await settled();
  expect(options()?.initial).toMatchObject({ view: 'console', tournamentId: 't1' });
  expect(text('[data-key="path"]')).toMatch(/Lantern.*Cup.*organizers run rounds/);

  // Tournament t1 is already open, so nothing is mounted again.
  options()?.navigate?.('console', 't1');
  await settled();
  // One mount for the new tournament and one for t1.
  expect(mountConsole).toHaveBeenCalledTimes(2);

  options()?.navigate?.('list');
  await settled();
  expect(text('.qlmr-sh-page')).toContain('Live 1');
});

test('putting a tournament on screens asks before replacing another one', async () => {
  // The state of the screens as the service would report it, by id. Screen C doesn't allow a
  // takeover, so its checkbox is disabled.
  let taken: Record<string, object> = { c: { takeoverAllowed: false } };
  const sent = vi.fn();
  const { text, find, tick, press } = await tournamentsWith(
    {
      [SCREENS]: () => screens('abc', taken),
      [PUT]: (body) => {
        sent(body);
        // From now on the service reports both screens as showing t1, which the last expectation
        // needs.
        taken = {
          a: { takeover: { tournamentId: 't1', mode: 'break' } },
          b: { takeover: { tournamentId: 't1' } },
        };
        return {};
      },
    },
    { id: 't1' },
  );
  expect(find('input[data-sid="c"]')).toHaveProperty('disabled', true);
  await tick('b', 'a');
  // Another tournament has taken over screen B since the list was loaded.
  taken = { ...taken, b: { takeover: { tournamentId: 't2' } } };
  await press('Break');
  await press('Pick one');
  await press('Put on Screens');
  // Screen B was free when it was ticked, so the question appears only if the screens are
  // requested again before anything is sent.
  expect(text('dialog')).toContain('Override B? It is showing another tournament.');
  await press('Cancel');
  expect(sent).not.toHaveBeenCalled();

  await press('Put on Screens');
  await press('Override');
  // One request in total, since the cancelled attempt sent none. The ids follow the order of the
  // screens, not the order of the clicks, which was b, a.
  expect(sent.mock.calls).toEqual([[{ screenIds: ['a', 'b'], mode: 'break', theme: 'neon' }]]);
  expect(text('.qlmr-sh-page [data-key="screens"]')).toMatch(
    /This tournament · Break.*Now showing on 2 screens\./,
  );
});

test('at most eight screens can be selected', async () => {
  const { text, find, tick } = await tournamentsWith({ [SCREENS]: screens('abcdefghi') }, { id: 't1' });
  // The string is spread into nine ids, one more than allowed. The ninth can still be ticked, but
  // the button stays disabled until one is removed.
  await tick(...'abcdefghi');
  expect(find('[data-action="put"]')).toHaveProperty('disabled', true);
  expect(text('.qlmr-sh-page [data-key="screens"]')).toContain('Pick up to 8 screens.');
  await tick('a');
  expect(find('[data-action="put"]')).toHaveProperty('disabled', false);
});

// Each row holds the status, the error code and the expected text. Where the code is 'whatever',
// the status alone must lead to the text.
test.each([
  [403, 'whatever', "Only the tournament's organizers can put it on screens."],
  [409, 'tournament_ended', 'This tournament has ended.'],
  [404, 'screen_not_found', 'One of those screens is no longer available.'],
  [500, 'whatever', 'Something went wrong.'],
])('the refusal %i %s shows its reason and reloads the screens', async (status, error, expected) => {
  let ids = 'ab';
  const { text, tick, press } = await tournamentsWith(
    {
      [SCREENS]: () => screens(ids),
      [PUT]: () => {
        // Screen A disappears together with the refusal, so a reload is visible as a shorter list.
        ids = 'b';
        return new Refused(status, { error });
      },
    },
    { id: 't1' },
  );
  await tick('a');
  await press('Put on Screens');
  expect(text('.qlmr-sh-page [data-key="screens"] [role="alert"]')).toContain(expected);
  // Two matches would mean two rows, that is, the list from before the refusal.
  expect(text('.qlmr-sh-page [data-key="screens"]')).not.toMatch(/Its schedule.*Its schedule/);
});

test('releasing a screen that has already been released shows that', async () => {
  const { text, press } = await tournamentsWith(
    {
      [SCREENS]: screens('a', { a: { takeover: { tournamentId: 't1' } } }),
      'DELETE /tournament/tournaments/t1/screens/a': 404,
    },
    { id: 't1' },
  );
  // The service answers 404 here, which the page must explain as a screen that wasn't showing the
  // tournament.
  await press('Release');
  expect(text('.qlmr-sh-page [data-key="screens"]')).toContain(
    'That screen was not showing this tournament.',
  );
});
