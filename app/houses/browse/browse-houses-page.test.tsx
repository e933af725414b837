/*
 * Tests the page for finding Houses against a fake service, and the function that describes the
 * shown range. `open` renders the page, lets the first requests finish and returns functions that
 * read the page or the recorded requests afresh at each call. Timers are faked because the search
 * waits after typing; a test has to call `pass` before it can expect delayed requests.
 */
import { act } from 'react';
import { MemoryRouter } from 'react-router';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { beginSession } from '../../core/session/session';
import { fill, press } from '../../core/testing/controls';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { render } from '../../core/testing/render';
import { BrowseHousesPage } from './browse-houses-page';
import { shownRange } from './house-search';

vi.mock('../../core/realtime/socket', async () => {
  const { fakeSocketModule } = await import('../../core/testing/fake-connection');
  return fakeSocketModule;
});

beforeEach(() => {
  vi.useFakeTimers();
  beginSession({ token: 't1', playerId: 'p1', remember: false });
});
afterEach(() => vi.useRealTimers());

/**
 * Moves the clock inside `act`, so that React has applied the results before the test goes on.
 * Even 0 ms runs the timers that are already due.
 */
const pass = (ms = 0) => act(async () => vi.advanceTimersByTimeAsync(ms));
/**
 * The request of a page without filters. Tests use it as the key for the list of found Houses.
 */
const ALL = 'GET /api/groups?sort=members&limit=24&paged=1';

/**
 * The given answers come last and can replace the empty list of the player's own Houses.
 */
async function open(answers: Parameters<typeof fakeService>[0], path = '/') {
  const requests = fakeService({ 'GET /api/groups/mine': [], ...answers });
  const { host } = render(
    <MemoryRouter initialEntries={[path]}>
      <BrowseHousesPage />
    </MemoryRouter>,
  );
  await pass();
  return {
    text: () => host.textContent,
    // Only searches have `paged=1`. The first 16 characters, "GET /api/groups?", are cut off,
    // which leaves the query.
    searches: () => requests.filter(({ call }) => call.includes('paged=1')).map(({ call }) => call.slice(16)),
    foot: () => host.querySelector('.qlmr-house-card__foot')?.textContent,
    sent: (call: string) => requests.filter((request) => request.call === call).map(({ body }) => body),
  };
}

test('the search starts when the player stops typing, or immediately when a filter is clicked', async () => {
  const { searches } = await open({}, '/?game=MTG');
  for (const q of ['o', 'ow', 'owl']) await fill('Search Houses', q);
  // One millisecond before the delay ends there is still just the search from opening the page.
  await pass(249);
  expect(searches()).toEqual(['games=MTG&sort=members&limit=24&paged=1']);
  // A filter searches without delay, takes the typed text along and replaces the waiting search.
  await press('Online');
  await pass();
  expect(searches().at(-1)).toBe('games=MTG&type=ONLINE&q=owl&sort=members&limit=24&paged=1');
  await press('All');
  await pass(250);
  // Exactly one more search after the first two, so the delayed one from typing was really
  // dropped. "All" has removed the game and the type but kept the text.
  expect(searches().slice(2)).toEqual(['q=owl&sort=members&limit=24&paged=1']);
});

test.each([
  [{ joinPolicy: 'OPEN' }, undefined, 'ViewJoin House'],
  [{ joinPolicy: 'REQUEST' }, undefined, 'ViewRequest to Join'],
  [{ visibility: 'PRIVATE' }, undefined, 'ViewEnter code'],
  [{ joinPolicy: 'OPEN' }, { myStatus: 'PENDING' }, 'Request pending'],
  [{ joinPolicy: 'INVITE' }, { myStatus: 'ACTIVE' }, 'Open'],
  [{ joinPolicy: 'INVITE' }, { myRole: 'OWNER' }, 'Open'],
])('for the House %j and the membership %j the buttons are: %s', async (house, mine, offer) => {
  const { foot } = await open({
    [ALL]: [{ id: 'h1', ...house }],
    'GET /api/groups/mine': mine ? [{ id: 'h1', ...mine }] : [],
  });
  expect(foot()).toBe(offer);
});

test('the error after a failed attempt to join disappears with the next search', async () => {
  const { text } = await open({
    [ALL]: [{ id: 'h1', joinPolicy: 'OPEN' }],
    'POST /api/groups/h1/join': refusal(403, { error: 'You are banned there' }),
  });
  await press('Join House');
  expect(text()).toContain('You are banned there');
  // Each change of a filter clears the error, whatever the new search returns.
  await press('Online');
  expect(text()).not.toContain('You are banned there');
});

test('the dialog stays open until the invite code is right, and the card shows the new membership', async () => {
  // Read by the fake service at each request, so that the second attempt can succeed.
  let answer: object = refusal(403, { error: 'Not this one' });
  const { foot, sent } = await open({
    [ALL]: [{ id: 'h1', joinPolicy: 'INVITE', memberCount: 10, avatars: [{ id: 'p2' }, { id: 'p3' }] }],
    'POST /api/groups/h1/join': () => answer,
  });
  // 10 members minus the 2 shown as avatars.
  expect(foot()).toContain('+8');
  await press('Enter code');
  await fill('Invite code', 'abc');
  // Three characters are too few; with the fourth the form can be sent.
  expect(document.querySelector<HTMLButtonElement>('[type="submit"]')?.disabled).toBe(true);
  await fill('Invite code', 'abcd');
  await press('Join');
  expect(document.querySelector('[role="dialog"]')?.textContent).toContain('Not this one');
  answer = { status: 'PENDING' };
  await press('Join');
  await pass(1000);
  // Both attempts send the code in capitals, although it was typed in small letters.
  expect(sent('POST /api/groups/h1/join')).toEqual([{ code: 'ABCD' }, { code: 'ABCD' }]);
  // The list of the player's own Houses is still empty, so this state comes from the answer to the
  // join request.
  expect(foot()).toContain('Request pending');
});

test.each([
  [0, 24, 60, '1–24 of 60', true],
  [2, 12, 60, '49–60 of 60', false],
  [1, 24, null, '25–48', true],
  [1, 3, null, '25–27', false],
  [0, 0, 0, '', false],
])('page %i with %i of %s Houses is described as %j', (page, shown, total, text, hasMore) => {
  // Pages count from 0 and hold 24 Houses, so page 2 starts at 2 × 24 + 1 = 49. If the total is
  // unknown, a full page suggests that there are more, and a page of 3 is taken as the last one.
  expect(shownRange(page, shown, total)).toEqual({ text, hasMore });
});
