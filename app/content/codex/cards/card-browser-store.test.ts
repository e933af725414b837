/*
 * Runs the card browser store against a faked catalog service and fake timers. Each test registers
 * its answers by exact request with `catalog`, drives the store through its own actions, lets
 * timers and promises finish with `settle`, and then checks the state or the searches sent. All
 * tests share one store, so it's left after each of them.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { fakeService, refusal } from '../../../core/testing/fake-service';
import { useCardBrowserStore } from './card-browser-store';

const browser = useCardBrowserStore.getState;

const GAME = '/api/tcg/lorcana';
const INK = { id: 'ink', label: 'Ink', kind: 'enum', values: [{ value: 'Ruby' }] };

const page = (page: number, total: number, ...ids: string[]) => ({
  page,
  pageSize: 60,
  total,
  cards: ids.map((id) => ({ id, set: 'MAR' })),
});

/**
 * Fakes the requests that every card browser sends first, and the answers to the searches. Returns a function that
 * lists the searches.
 */
function catalog(searches: Record<string, object>, others: Record<string, object> = {}) {
  const cardCalls = Object.entries(searches).map(([query, answer]) => [`GET ${GAME}/cards?${query}`, answer]);
  const requests = fakeService({
    [`GET ${GAME}/sets`]: [{ code: 'MAR', name: 'Marmalade' }],
    [`GET ${GAME}/facets`]: [INK],
    ...others,
    ...Object.fromEntries(cardCalls),
  });
  // Requests for sets and facets contain no `/cards?`, so their second part is `undefined` and
  // they drop out.
  return () => requests.map(({ call }) => call.split('/cards?')[1]).filter((query) => query !== undefined);
}

/**
 * Even with 0 ms, pending promise callbacks run, so that faked answers reach the store.
 */
const settle = (ms = 0) => vi.advanceTimersByTimeAsync(ms);
const ids = () => browser().cards.map(({ id }) => id);

const FIRST = 'page=1&pageSize=60';

beforeEach(() => vi.useFakeTimers());
afterEach(() => {
  // Clears the typing timer while the fake timers are still installed.
  browser().leave();
  vi.useRealTimers();
});

test('further pages are appended, and a new selection starts with the first page', async () => {
  // A total of 61 at 60 per page makes two pages, so there is a page 2 to load.
  const searches = catalog({
    [FIRST]: page(1, 61, 'a'),
    'page=2&pageSize=60': page(2, 61, 'b'),
    [`${FIRST}&sort=name`]: page(1, 61, 'c'),
  });
  browser().show('lorcana', null);
  await settle();
  browser().loadMore();
  await settle();
  expect(ids()).toEqual(['a', 'b']);
  browser().sortBy('name');
  await settle();
  expect(ids()).toEqual(['c']);
  expect(searches()).toHaveLength(3);
});

test('a search starts when the player stops typing, unless the text was cleared by then', async () => {
  const searches = catalog({ [FIRST]: page(1, 1, 'a'), [`${FIRST}&q=goose`]: page(1, 1, 'b') });
  browser().show('lorcana', null);
  await settle();
  browser().search('goo');
  await settle(200);
  // Replaces the timer of "goo" after 200 of its 300 ms. The blank text is trimmed to the current
  // empty query, so nothing is sent.
  browser().search(' ');
  await settle(300);
  expect(searches()).toEqual([FIRST]);
  browser().search(' goose ');
  await settle(300);
  expect(ids()).toEqual(['b']);
  browser().clearFilters();
  // `clearFilters` searches at once. The wait shows that no delayed search follows.
  await settle(300);
  expect(searches()).toEqual([FIRST, `${FIRST}&q=goose`, FIRST]);
});

test("a late answer isn't mixed with the results of a newer selection", async () => {
  let answerLate = (_: object) => {};
  const late = new Promise<object>((resolve) => {
    answerLate = resolve;
  });
  catalog({
    [FIRST]: page(1, 200, 'a'),
    'page=2&pageSize=60': () => late,
    [`${FIRST}&ink=Ruby`]: page(1, 1, 'r'),
  });
  browser().show('lorcana', null);
  await settle();
  browser().loadMore();
  // Aborts the request for page 2, whose answer is held back until the new results are in.
  browser().selectValues('ink', ['Ruby']);
  await settle();
  answerLate(page(2, 200, 'b'));
  await settle();
  expect(ids()).toEqual(['r']);
});

const CHOSEN = 'set=MAR&ink=Ruby&sort=ink';

// `ink` is both a filter and the sort order here. Facets without it remove both, a refusal removes
// only the filter, and a missing answer keeps both.
test.each([
  ['with the same facets', [INK], CHOSEN],
  ['with other facets', [{ id: 'cost', label: 'Cost', kind: 'range', min: 1 }], 'set=MAR'],
  ['whose facets the service refuses', refusal(500), 'set=MAR&sort=ink'],
  ['whose facets get no answer', undefined, CHOSEN],
])('after choosing a set %s, the selection is %j', async (_, facets, kept) => {
  const found = page(1, 1, 'a');
  const searches = catalog(
    {
      [FIRST]: found,
      [`${FIRST}&ink=Ruby`]: found,
      [`${FIRST}&ink=Ruby&sort=ink`]: found,
      [`${FIRST}&${CHOSEN}`]: found,
      [`${FIRST}&${kept}`]: found,
    },
    facets && { [`GET ${GAME}/facets?set=MAR`]: facets },
  );
  browser().show('lorcana', null);
  await settle();
  browser().selectValues('ink', ['Ruby']);
  browser().sortBy('ink');
  browser().selectSets(['MAR']);
  await settle();
  // The first search after choosing the set still carries the whole selection. Another follows
  // only if the facets removed something, so the last one counts.
  expect(searches().at(-1)).toBe(`${FIRST}&${kept}`);
});

test('cards that failed to load can be loaded again', async () => {
  let isUp = false;
  catalog({ [FIRST]: () => (isUp ? page(1, 1, 'a') : refusal(503)) });
  browser().show('lorcana', null);
  await settle();
  expect(browser()).toMatchObject({ hasFailed: true, isLoading: false });
  isUp = true;
  browser().retry();
  await settle();
  expect(browser()).toMatchObject({ hasFailed: false, cards: [{ id: 'a' }] });
});

test('a link opens a card of the first page, and stepping wraps around at both ends', async () => {
  catalog({ [FIRST]: page(1, 3, 'a', 'b', 'c') });
  browser().show('lorcana', 'z');
  await settle();
  expect(browser().selectedCard).toBeNull();

  browser().show('lorcana', 'c');
  await settle();
  // A card opened by a link isn't named for the address. Stepping goes through `openCard`, which
  // names it.
  expect(browser()).toMatchObject({ selectedCard: { id: 'c' }, namedCard: null });
  browser().stepCard(1);
  expect(browser()).toMatchObject({ selectedCard: { id: 'a' }, namedCard: 'a' });
  browser().stepCard(-1);
  expect(browser().namedCard).toBe('c');
});
