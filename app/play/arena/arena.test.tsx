/*
 * Tests the arena's small pure functions with plain values, and the whole page inside a memory
 * router with a fake service. Address is rendered next to the page so that a test can read the
 * current address after pressing a control. The page tests look at visible text and not at
 * component internals.
 */
import { act } from 'react';
import { MemoryRouter } from 'react-router';
import { beforeAll, expect, test } from 'vitest';
import type { ArenaEvent } from '#shared/api/arena';
import { Address, address } from '../../core/testing/address';
import { press } from '../../core/testing/controls';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { loadParts } from '../../core/testing/parts';
import { render } from '../../core/testing/render';
import { ArenaPage } from './arena-page';
import { effectiveEventSort, eventDistanceLimit } from './local-area';
import { dayOf, goingText, placeOf } from './upcoming-events';

beforeAll(loadParts);

/**
 * Builds an event with as many empty values as possible; the given fields come last and replace
 * the defaults. The shop has no time zone, so the zone of the event is the one available.
 */
const event = (fields: Partial<ArenaEvent>): ArenaEvent => ({
  id: 'e',
  title: 'First Roll Friday',
  startDate: '2027-01-08T01:00:00.000Z',
  timeZone: 'America/Chicago',
  shop: { name: 'The Crooked Lantern', city: 'Chicago', state: 'IL', timeZone: null },
  distance: null,
  counts: null,
  capacity: null,
  ...fields,
});

test('an event shows its day, place and number of players', () => {
  // 01:00 UTC on 8 January is 19:00 on 7 January in Chicago, so this fails if the day is taken in
  // UTC.
  expect(dayOf(event({}))).toEqual({ day: '07', month: 'JAN' });
  expect(dayOf(event({ startDate: 'soon' }))).toEqual({ day: '?', month: '—' });
  expect(placeOf(event({ distance: 3.1444 }))).toBe('The Crooked Lantern · Chicago, IL · 3.1 mi');
  expect(goingText(event({}))).toBe('0 going');
  // A capacity of 0 is a real limit and must be shown; only null leaves it out, as in the line
  // above.
  expect(goingText(event({ counts: { going: 3 }, capacity: 0 }))).toBe('3 / 0');
});

test("distance filters only work if the player's location is known", () => {
  expect(eventDistanceLimit({ distance: '25', isCalendar: true, hasOrigin: true })).toBe(25);
  // An empty filter in the calendar falls back to the local radius, which is 50 miles.
  expect(eventDistanceLimit({ distance: '', isCalendar: true, hasOrigin: true })).toBe(50);
  // Without a location there is nothing to measure from, so even an explicit 25 is dropped.
  expect(eventDistanceLimit({ distance: '25', isCalendar: true, hasOrigin: false })).toBeNull();
  expect(effectiveEventSort('distance', false)).toBe('date');
  expect(effectiveEventSort('', true)).toBe('distance');
});

/**
 * The asynchronous act lets promises started by the first render settle, so that their results are
 * in the host before a test reads it.
 */
async function open(path: string) {
  const { host } = await act(async () =>
    render(
      <MemoryRouter initialEntries={[path]}>
        <ArenaPage />
        <Address />
      </MemoryRouter>,
    ),
  );
  return { host };
}

test('the view is kept in the address, and other parameters stay unchanged', async () => {
  fakeService({ 'GET /api/lobbies?visibility=public': [] });
  const { host } = await open('/?view=lobbies&tab=create&from=mail');
  expect(host.textContent).toContain('Lobby Settings');
  await press('Browse');
  expect(address()).toBe('/?view=lobbies&tab=browse&from=mail');
  expect(host.textContent).toContain('No lobbies yet');
  await press('Home');
  // Going home removes both view and tab, while the unrelated parameter survives.
  expect(address()).toBe('/?from=mail');
});

test('if requests fail, the arena leaves out the panels without data', async () => {
  // Zero active games must hide the badge just as a failure would. Events and public lobbies have
  // no entry here, and their panels are expected to be absent.
  fakeService({ 'GET /api/lobbies/counts': { activeGames: 0 }, 'GET /api/stats/platform': refusal(500) });
  const { host } = await open('/?view=nonsense');
  expect(host.textContent).toContain('Featured Games');
  for (const text of ['LIVE', 'Active Players', 'Upcoming Events', 'Active Lobbies']) {
    expect(host.textContent).not.toContain(text);
  }
});
