/*
 * Drives the lookup panel through its field and buttons, with fake timers and a fake service in
 * place of real waiting and requests. The tests cover searching, pins shared by two panels, and
 * recovery after failed requests. The store outlives a single test, so its state and the device
 * storage are emptied before each one.
 */
import { act } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { TcgCard } from '#shared/api/cards';
import { fill, press, pressKey } from '../../../core/testing/controls';
import { fakeService, refusal } from '../../../core/testing/fake-service';
import { render } from '../../../core/testing/render';
import { CardLookupPanel } from './card-lookup-panel';
import { useCardLookupStore } from './card-lookup-store';

const card = (n: number): TcgCard => ({ id: `c${n}`, name: `Card ${n}`, set: 'MAR', image: '' });
const cards = (count: number) => Array.from({ length: count }, (_, index) => card(index + 1));

beforeEach(() => {
  vi.useFakeTimers();
  localStorage.clear();
  useCardLookupStore.setState({ bySlug: {} });
});
afterEach(() => vi.useRealTimers());

/**
 * Moves the clock inside act, so that due timers and the renders they cause are finished before
 * the next expectation. With 0 it just lets pending answers arrive.
 */
const settle = (ms = 0) => act(() => vi.advanceTimersByTimeAsync(ms));

/** The names of the visible cards. */
const tiles = (host: HTMLElement) =>
  [...host.querySelectorAll('.qlmr-cardtile > .qlmr-unseen')].map(({ textContent }) => textContent);

test('the search starts when the player stops typing, and is offered again later if it found something', async () => {
  const requests = fakeService({
    'GET /api/tcg/mtg/cards?page=1&pageSize=6&q=goo': { total: 7, cards: cards(6) },
    'GET /api/tcg/mtg/cards?page=2&pageSize=6&q=goo': { total: 7, cards: [card(7)] },
    'GET /api/tcg/mtg/cards?page=1&pageSize=6&q=xyz': { total: 0, cards: [] },
  });
  const { host } = render(<CardLookupPanel game="mtg" side="me" accent="cyan" />);
  // Each wait ends 1 ms before the 300 ms pause is over, and the next input starts the pause
  // again, so nothing has been requested yet. The space after "goo" is trimmed from the query.
  for (const typed of ['g', 'go', 'goo ']) {
    await fill('q', typed);
    await settle(299);
  }
  expect(requests).toEqual([]);
  await settle(1);
  expect(requests).toHaveLength(1);
  // The label and the count badge adjoin without a space in the text content.
  expect(host.textContent).toContain('Search Results7');
  await press('Next page');
  expect(tiles(host)).toEqual(['Card 7']);

  await fill('q', 'xyz');
  await settle(300);
  expect(host.textContent).toContain('No cards found.');
  await press('Clear search');
  expect(host.textContent).not.toContain('Search Results');
  await press('goo');
  await settle(300);
  expect(tiles(host)).toHaveLength(6);
  // The three requests are both pages of "goo" and the one for "xyz". Repeating "goo" shows its
  // first page without a fourth.
  expect(requests).toHaveLength(3);
});

test("both sides of the table share the pinned cards, but only the player's own side lists them", async () => {
  const { togglePin, addRecentCard } = useCardLookupStore.getState();
  // Each pin goes to the front, so Card 12 is first and Card 1 last.
  for (const pinned of cards(12)) togglePin('lorcana', pinned);
  addRecentCard('lorcana', card(13));
  const onShare = vi.fn();
  const mine = render(<CardLookupPanel game="lorcana" side="me" accent="cyan" />).host;
  const theirs = render(
    <CardLookupPanel game="lorcana" side="opp" accent="magenta" onShare={onShare} />,
  ).host;
  expect(theirs.textContent).not.toContain('Pinned');
  await press('Pinned12›');
  await press('Next page');

  // Both panels have a Recent header with the same text, so the button is looked up in the second
  // panel only.
  const recent = [...theirs.querySelectorAll('button')].find(({ textContent }) => textContent === 'Recent1›');
  await act(async () => recent?.click());
  await act(async () => theirs.querySelector<HTMLElement>('[title="Card 13"]')?.click());
  await press('Share to chat');
  expect(onShare).toHaveBeenCalledWith(card(13));
  await press('Pin');
  // Closes and reopens the section. The page belongs to the panel, so page 2 is kept, now of 3
  // because there are 13 pins.
  await press('Pinned13›');
  await press('Pinned13›');
  expect(mine.textContent).toContain('2 / 3');
  await press('Next page');
  expect(tiles(mine)).toEqual(['Card 1 (pinned)']);
  // The dialog still shows Card 13. Without it 12 pins fill two pages, so the panel falls back
  // from page 3 to page 2.
  await press('Unpin');
  expect(mine.textContent).toContain('2 / 2');
  pressKey('Escape');
  expect(theirs.querySelector('[role="dialog"]')).toBeNull();
});

test('failed requests can be repeated, and the open section is still open in the next match', async () => {
  let isUp = false;
  // Reads the flag when a request is answered, so the same routes succeed once it is set.
  const whenUp = (answer: object) => () => (isUp ? answer : refusal(503));
  fakeService({
    'GET /api/tcg/swu/sets': whenUp([
      { code: 'OLD', name: 'Old' },
      { code: 'NEW', name: 'New', releasedAt: '2026-01-01' },
    ]),
    'GET /api/tcg/riftbound/sets': [],
    'GET /api/tcg/swu/cards?page=1&pageSize=6&set=NEW': whenUp({ total: 1, cards: [card(1)] }),
    'GET /api/tcg/swu/cards?page=1&pageSize=6&set=OLD': whenUp({ total: 1, cards: [card(2)] }),
  });
  const { host, redraw } = render(<CardLookupPanel game="swu" side="me" accent="cyan" />);
  await press('All Cards›');
  await settle();
  expect(host.textContent).toContain('Card catalog unavailable');
  isUp = true;
  await press('Retry');
  await settle();
  // Card 1 is in the set NEW, which the service lists second, so the dated set must have been
  // moved ahead of the undated one.
  expect(tiles(host)).toEqual(['Card 1']);

  // Unmounting discards the component state, so the open section can only come back from device
  // storage.
  redraw(null);
  redraw(<CardLookupPanel game="swu" side="me" accent="cyan" />);
  await settle();
  expect(tiles(host)).toEqual(['Card 1']);
  // The new key forces a fresh mount, because the open sections are read from storage on mounting
  // only. Nothing was opened on this side.
  redraw(<CardLookupPanel key="opp" game="swu" side="opp" accent="cyan" />);
  expect(tiles(host)).toEqual([]);
  redraw(<CardLookupPanel key="new" game="riftbound" side="me" accent="cyan" />);
  await settle();
  expect(host.textContent).toContain('No cards found.');
});
