/*
 * Mounts the whole store hub against a fake host and checks the overview through its text, its
 * buttons and the requests it sends. `overviewWith` prepares the answers and waits until the page
 * has been drawn. Answers given as functions are evaluated per request, which lets a test change
 * the outcome between two attempts.
 */
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { type Answer, settled } from '#modules/kit/frame/testing/fake-host';
import { storeHub } from '#modules/store-hub/mount-store-hub';
import { mountedStoreHub, sampleShop } from '#modules/store-hub/testing/mounted-store-hub';
import { qlmrNamespace } from '#shared/lib/qlmr';

const SUMMARY = 'GET /shops/s1/hub-summary';
const SCREENS = 'GET /shops/s1/screens';

// The fixed clock decides which events count as today's: it is noon in a zone at UTC−5. The
// storage is emptied so that nothing kept by one test affects the next.
beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2030-08-05T17:00:00Z') });
  localStorage.clear();
});
afterEach(() => void vi.useRealTimers());

/**
 * `answers` is spread last, so a test can replace the empty summary or even the shop.
 */
async function overviewWith(
  viewerCan: readonly string[],
  answers: Readonly<Record<string, Answer>>,
  shop: object = {},
) {
  const hub = await mountedStoreHub(
    { 'GET /shops/s1': sampleShop(viewerCan, shop), [SUMMARY]: {}, ...answers },
    { shopId: 's1' },
  );
  // The page's code is loaded on demand.
  await vi.dynamicImportSettled();
  // The page sends its requests once its code has arrived, so their answers need a second wait.
  await settled();
  return hub;
}

test('lists only tasks that are open', async () => {
  // No players are paying and the viewer lacks the right to manage billing, so two of the four
  // tasks have to be missing.
  const needs = { venueRequests: 1, playersPaying: 0, offlineScreens: 2, storeTerms: { changed: true } };
  const { text, find } = await overviewWith(['shop.edit'], { [SUMMARY]: { needs } });
  // The count is in a pill of its own, so in the text it directly precedes the words without a
  // space.
  expect(text('[data-key="needs"]')).toBe('Needs you1venue request to approve2screens offline');
  find('[data-action="ov-go"][data-ov-go="tournaments"]').click();
  expect(find('[data-sh="side"] .on').dataset.shNav).toBe('tournaments');
});

test('shows the running tournament and the screen that it is on', async () => {
  // Base for three tournaments. The pending one comes first and has to be skipped, and "Second"
  // would qualify but comes later. The window screen is matched by the id "t1" in its takeover.
  const live = { id: 't1', name: 'Cup', status: 'active', tag: 'approved', players: 9, round: 2, rounds: 4 };
  const { text } = await overviewWith(['screens.manage'], {
    [SUMMARY]: {
      tournaments: [
        { ...live, id: 't0', name: 'Elsewhere', tag: 'pending' },
        { ...live, tablesReported: 1, tablesTotal: 4, viewerIsOrganizer: true },
        { ...live, id: 't2', name: 'Second' },
      ],
    },
    [SCREENS]: { screens: [{ id: 'a', name: 'Window', takeover: { tournamentId: 't1', mode: 'auto' } }] },
  });
  expect(text('[data-key="live"]')).toBe(
    'LIVE Free entryCupRound 2 of 4 · 9 sign-ups · 1 of 4 tables reported On WindowRun Round 2Pairings',
  );
});

test('shows previews of the first four screens', async () => {
  // Five screens against a limit of four: the fifth may neither be drawn nor have its preview
  // requested.
  const screens = ['a', 'b', 'c', 'd', 'e'].map((id) => ({ id, name: id, online: true, theme: 'cork' }));
  const model = { shop: { name: 'Lantern', logoUrl: '/uploads/shops/s1.png' } };
  const { text, find, container, requests } = await overviewWith(['screens.manage'], {
    [SCREENS]: { screens },
    'GET /shops/s1/display-preview?screenId=a': model,
  });
  expect(text('.qlmr-sh-page [data-key="screens"]')).toContain('Your screens · 4 of 4');
  expect(container.querySelectorAll('.sd-th-cork')).toHaveLength(4);
  // The logo is part of the preview model alone, so its presence shows that the answer has reached
  // the thumbnail.
  expect(find('[data-ov-thumb="a"] img').getAttribute('src')).toBe('/uploads/shops/s1.png');
  await vi.advanceTimersByTimeAsync(5000);
  // After five more seconds there is still one request per shown screen, so neither the loaded
  // preview nor the others have been requested again.
  expect(requests.filter((request) => request.includes('display-preview'))).toHaveLength(4);
});

test('a failed preview is requested again with the next redraw, but not endlessly', async () => {
  // Read anew by the answer function below, so assigning it later changes what the next request
  // gets.
  let preview: Answer = 500;
  // The failing summary has a purpose: it puts the "Try Again" button on the page, which causes
  // the later redraw.
  const { press, container, requests } = await overviewWith(['screens.manage'], {
    [SUMMARY]: 500,
    [SCREENS]: { screens: [{ id: 'a', name: 'a', theme: 'cork' }] },
    'GET /shops/s1/display-preview?screenId=a': () => preview,
  });
  await vi.advanceTimersByTimeAsync(60_000);
  // A few requests are fine, because the first redraws may repeat a failed one. An endless loop
  // would send far more within a minute.
  expect(requests.filter((request) => request.includes('display-preview')).length).toBeLessThan(5);
  preview = { shop: { name: 'Lantern', logoUrl: '/uploads/shops/s1.png' } };
  // The button reloads the summary, not the preview. The preview is requested again merely because
  // the page is redrawn.
  await press('Try Again');
  expect(container.querySelector('[data-ov-thumb="a"] img')).not.toBeNull();
});

test('summary and screens that failed to load can be loaded again', async () => {
  let summary: Answer = 500;
  let screens: Answer = 500;
  const { text, find } = await overviewWith(['screens.manage'], {
    [SUMMARY]: () => summary,
    [SCREENS]: () => screens,
  });
  // The pattern also fixes the order: the summary's place comes before the screens card.
  expect(text()).toMatch(/Summary unavailable.*Couldn’t load screens/);
  summary = { needs: { venueRequests: 2 } };
  screens = { screens: [] };
  // The two parts have separate retry buttons, so each is clicked and awaited on its own.
  for (const action of ['ov-retry', 'ov-retry-screens']) {
    find(`[data-action="${action}"]`).click();
    await settled();
  }
  // An empty list of screens is a success and leads to the pairing button, which is different from
  // the failure above.
  expect(text()).toMatch(/Pair Your First TV.*2venue requests/);
});

test('a finished checklist stays dismissed', async () => {
  storeHub.registerPage({ id: 'screens', title: 'Screens' });
  const setup = { tournament: true, profile: true, hours: true, logo: true, event: true, screen: true };
  const answers = { [SUMMARY]: { setup: { ...setup, payouts: null } } };
  const first = await overviewWith(['shop.edit'], answers);
  await first.press('Dismiss');
  expect(first.text()).not.toContain('You’re all set');
  // Mounts the hub again within the same test, where the storage isn't cleared in between, so the
  // dismissal has to survive a new mount.
  const second = await overviewWith(['shop.edit'], answers);
  expect(second.text()).not.toContain('You’re all set');
});

/**
 * Replacements for the host's text functions. Their German results can't come from the page's own
 * words, so finding them proves that the host was asked.
 */
const GERMAN = {
  copy: { entryChip: () => 'Eintritt frei', seatsLabel: (count: number) => `${count} dabei` },
  events: { formatEventWhen: () => '18 Uhr' },
};

// With null for both, the time, the number of players and the entry text are left out, while the
// title, the status and the button remain.
test.each([
  ['in the words', GERMAN, 'Cup18 Uhr Registration9 dabeiEintritt freiSign Up'],
  ['without the words', { copy: null, events: null }, 'Cup RegistrationSign Up'],
])('describes an event %s of the host', async (_, installed, told) => {
  // The namespace is global. The previous values are saved here and put back when the test
  // finishes, even if an expectation fails.
  const { copy, events } = qlmrNamespace();
  Object.assign(qlmrNamespace(), installed);
  onTestFinished(() => void Object.assign(qlmrNamespace(), { copy, events }));
  const tournament = { id: 't1', joinCode: 'ABCDEF', status: 'registration', count: 9 };
  const event = { id: 'e1', title: 'Cup', startDate: '2030-08-05T23:00:00Z', tournament };
  const { text } = await overviewWith(['shop.edit'], {}, { events: [event] });
  expect(text('[data-key="e1"]')).toBe(told);
});
