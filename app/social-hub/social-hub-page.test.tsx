/*
 * Tests the social hub page through its address: which counters a summary produces, which tab a
 * path opens, and where tabs and game tiles lead. `open` renders the page in a memory router
 * beside an `Address` element, against a fake service and a fake socket.
 */
import { act } from 'react';
import { MemoryRouter } from 'react-router';
import { beforeAll, expect, test, vi } from 'vitest';
import { Address, address } from '../core/testing/address';
import { press } from '../core/testing/controls';
import { fakeService } from '../core/testing/fake-service';
import { loadParts } from '../core/testing/parts';
import { render } from '../core/testing/render';
import { SocialHubPage } from './social-hub-page';

// Vitest hoists this call above the imports, so the factory loads the fake module itself instead
// of using an imported name.
vi.mock(
  '../core/realtime/socket',
  async () => (await import('../core/testing/fake-connection')).fakeSocketModule,
);

beforeAll(loadParts);

/**
 * The fake service must be in place before rendering, because the page asks for the summary as it
 * mounts.
 */
async function open(path: string, summary?: object) {
  const requests = fakeService(summary ? { 'GET /api/social/summary': summary } : {});
  const { host } = render(
    <MemoryRouter initialEntries={[path]}>
      <SocialHubPage />
      <Address />
    </MemoryRouter>,
  );
  // An empty async `act` lets the pending answers and the updates they cause finish before
  // anything is read.
  await act(async () => {});
  return {
    requests,
    tab: () => host.querySelector('[role="tab"][aria-selected="true"]')?.textContent?.trim(),
    counters: () => [...host.querySelectorAll('.qlmr-stat')].map(({ textContent }) => textContent),
  };
}

const events = (count: number) =>
  Array.from({ length: count }, (_, index) => ({ kind: 'shop', id: `e${index}`, title: 'Late Dice' }));

// Zero is shown but a missing field is not. The tenth, empty event still counts, which moves the
// text from "9" to "10+".
test.each([
  [
    { membersOnline: 0, upcomingEvents: events(9), yourHouses: [] },
    ['0Members online', '9Upcoming events', '0Your Houses'],
  ],
  [
    { gamesInProgress: 12, upcomingEvents: [...events(9), {}] },
    ['12Games in progress', '10+Upcoming events'],
  ],
  [{}, []],
  [undefined, []],
])('for the summary %j the counters are %j', async (summary, counters) => {
  expect((await open('/social', summary)).counters()).toEqual(counters);
});

// An unknown tab falls back to Feeds, and a chats path wins over the `tab` parameter.
test.each([
  ['/social', 'Feeds'],
  ['/social?tab=global', 'Feeds'],
  ['/social?tab=friends', 'Friends'],
  ['/social/houses?tab=lfg', 'Looking for Group'],
  ['/social/chats/a%20b?tab=friends', 'Chats'],
])('%s opens the tab %s', async (path, tab) => {
  expect((await open(path)).tab()).toBe(tab);
});

// Pressing the active game clears it. Changing tabs drops `feed`, but pressing the open tab keeps
// it.
test.each([
  ['/social?tab=houses&game=MTG', 'Magic', '/social?tab=houses'],
  ['/social?tab=houses&game=MTG', 'Lorcana', '/social?tab=houses&game=LORCANA'],
  ['/social?tab=houses&game=CHESS', 'Magic', '/social?tab=houses&game=MTG'],
  ['/social/chats/c1', 'Magic', '/social?game=MTG'],
  ['/social?game=MTG&feed=topic%3Agame-mtg', 'Friends', '/social?tab=friends&game=MTG'],
  ['/social?feed=house%3Ah1', 'Feeds', '/social?feed=house%3Ah1'],
])('from %s, the button %s leads to %s', async (path, button, end) => {
  const { requests } = await open(path);
  const summaries = () => requests.filter(({ call }) => call === 'GET /api/social/summary').length;
  // Counted after opening, so the comparison shows that the press itself requests no further
  // summary.
  const before = summaries();
  await press(button);
  expect(address()).toBe(end);
  expect(summaries()).toBe(before);
});
