/*
 * Checks how `passWindow` turns a choice into a period or an error text. The table covers the
 * results worked out without a host's functions, and the last test covers the periods a host
 * supplies. All times are offsets from the fixed `NOW`, so the clock of the machine plays no part.
 */
import { expect, test, vi } from 'vitest';
import { DAY_MS, HOUR_MS, MINUTE_MS } from '#shared/lib/dates';
import { passWindow, type WindowChoice } from './pass-window';

/** Monday, 1 PM in Chicago. */
const NOW = Date.parse('2030-08-05T18:00:00Z');
/**
 * Has only the fields that are read here; the cast lets it pass for a whole tournament.
 */
const CUP = { id: 'cup', startsAt: new Date(NOW + HOUR_MS).toISOString() } as never;
const SHOP = { timezone: 'America/Chicago', hours: { mon: [{ open: '10:00', close: '21:00' }] } } as never;

const at = (ms: number) => new Date(NOW + ms).toISOString();
/**
 * Gives the value that a `datetime-local` field would hold on this device. At five hours behind
 * UTC the offset is 300 minutes, so 18:00Z is shifted to 13:00 and cut to '2030-08-05T13:00'. This
 * makes the cases independent of the machine's time zone.
 */
function entered(ms: number): string {
  const time = new Date(NOW + ms);
  return new Date(time.getTime() - time.getTimezoneOffset() * MINUTE_MS).toISOString().slice(0, 16);
}

// The last column is either the error text or the start and end in milliseconds from `NOW`.
test.each<[string, Partial<WindowChoice>, string | [number, number]]>([
  ['two hours', { kind: 'next2h' }, [0, 2 * HOUR_MS]],
  [
    'fourteen days',
    { start: entered(-4 * MINUTE_MS), end: entered(14 * DAY_MS - 4 * MINUTE_MS) },
    [-4 * MINUTE_MS, 14 * DAY_MS - 4 * MINUTE_MS],
  ],
  [
    'a minute more',
    { start: entered(0), end: entered(14 * DAY_MS + MINUTE_MS) },
    'A pass can last at most 14 days.',
  ],
  ['no end', { start: entered(0) }, 'Set both a start and an end.'],
  [
    'an end before the start',
    { start: entered(HOUR_MS), end: entered(0) },
    'The end must be after the start.',
  ],
  [
    'a start that is over',
    { start: entered(-HOUR_MS), end: entered(HOUR_MS) },
    'The start cannot be in the past.',
  ],
  ['no tournament', { kind: 'tournament' }, 'Pick a tournament.'],
  [
    'a tournament, whose end nobody knows',
    { kind: 'tournament', tournamentId: 'cup' },
    'That time window is not available right now.',
  ],
])('%s', (_, choice, expected) => {
  const window = passWindow(
    { kind: 'custom', start: '', end: '', tournamentId: '', ...choice },
    { shop: SHOP, tournaments: [CUP], now: NOW },
  );
  expect(typeof window === 'string' ? window : [window.startsAt, window.endsAt]).toEqual(
    typeof expected === 'string' ? expected : expected.map(at),
  );
});

test('periods that depend on opening hours or a tournament come from the host', () => {
  // One end is a `Date` and the other a string, so both forms of a host's answer are covered.
  const hours = { startsAt: new Date(NOW), endsAt: at(8 * HOUR_MS) };
  const screens = { passPresetWindow: vi.fn(() => hours), tournamentPassWindow: vi.fn(() => hours) };
  vi.stubGlobal('QLMR', { screens });
  const asked = { shop: SHOP, tournaments: [CUP], now: NOW };
  const choice = { start: '', end: '', tournamentId: 'cup' };
  const window = { startsAt: at(0), endsAt: at(8 * HOUR_MS) };
  expect(passWindow({ ...choice, kind: 'todayUntilClose' }, asked)).toEqual(window);
  expect(passWindow({ ...choice, kind: 'tournament' }, asked)).toEqual({ ...window, tournamentId: 'cup' });
  // The cup starts an hour after `NOW` and is taken to last three, hence four hours.
  expect(screens.tournamentPassWindow).toHaveBeenCalledWith(NOW, NOW + 4 * HOUR_MS);
});
