/*
 * Checks the list of TVs for takeover against a fake host: which screens appear, what their status
 * says, and what showing the tournament sends and reports. The tests share the answers in `HOST`
 * and vary the tournament or the answer to the request.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Refused } from '#modules/kit/frame/testing/fake-host';
import { running } from '#modules/tournament-console/tabs/run/testing/running';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/**
 * The end is built from local time parts, so it reads 7:05 PM in whichever time zone the tests
 * run.
 */
const pass = (screenId: string, given: object = {}) => ({
  id: `pass-${screenId}`,
  screenId,
  screenName: `Lent ${screenId}`,
  shopName: 'The Crooked Lantern',
  endsAt: new Date(2030, 0, 1, 19, 5).toISOString(),
  viewerCan: { takeover: true },
  ...given,
});

/**
 * tv1 is in both lists. tv8 is lent for another tournament, tv9 doesn't grant takeover and tv4
 * doesn't allow it, so these three must stay out.
 */
const HOST = {
  'GET /me/screen-passes': {
    passes: [
      pass('tv1'),
      pass('tv7'),
      pass('tv8', { tournamentId: 'another' }),
      pass('tv9', { viewerCan: { takeover: false } }),
    ],
  },
  'GET /shops/s1/screens': {
    screens: [
      { id: 'tv1', name: 'Counter', online: true, takeover: { tournamentId: 't1', mode: 'auto' } },
      { id: 'tv2', name: 'Door', online: true, takeover: { tournamentId: 'another', mode: 'auto' } },
      { id: 'tv3', name: 'Cellar', online: false },
      { id: 'tv4', name: 'Office', online: true, takeoverAllowed: false },
    ],
  },
};

const rowsIn = (root: HTMLElement) =>
  [...root.querySelectorAll('.qlmr-tn-screens .qlmr-listrow__meta')].map(({ textContent }) => textContent);

test('a screen that is both lent and the shop’s own is listed once', async () => {
  const { root } = await running({ hostShop: { id: 's1', name: 'The Ninth Pip' } }, {}, HOST);
  expect(rowsIn(root)).toEqual([
    'Lent tv7The Crooked Lantern · Pass until 7:05 PM',
    'CounterShowing this tournament',
    'DoorShowing another event',
    'CellarOffline',
  ]);
});

test.each([
  ['without a host shop, only lent screens are listed', { hostShop: null }, 2],
  ['a finished tournament has no screens', { status: 'complete' }, 0],
])('%s', async (_, given, count) => {
  // The 2 are tv1 and tv7: without the shop's list, nothing replaces the lent tv1.
  const { root } = await running(given, {}, HOST);
  expect(rowsIn(root)).toHaveLength(count);
});

test('shows the selected view on a screen, or says which event is using it', async () => {
  // The handler reads `answer` at each request, so assigning it later turns the second press into
  // a refusal.
  let answer: object = {};
  const { text, pressButton, sent } = await running({}, { 'POST /screens': () => answer }, HOST);
  await pressButton('Bracket');
  await pressButton('Show');
  expect(sent('POST /screens')).toEqual({ screenIds: ['tv1'], mode: 'bracket' });
  expect(text()).toContain('Now showing on the screen.');
  answer = new Refused(409, { error: 'screen_in_use' });
  await pressButton('Show');
  expect(text()).toContain('Another tournament is on this screen right now.');
});
