/*
 * Checks the time windows of a screen pass against a fixed moment, so that the results don't
 * depend on the day or the device. One table covers closing times on nights when clocks change;
 * the other runs each kind of window, and the refusals, through `passWindow`.
 */
import { expect, test } from 'vitest';
import { DAY_MS, HOUR_MS, MINUTE_MS } from '#shared/lib/dates';
import { dateTimeField } from '#shared/times/wall-times';
import { DEFAULT_SHOP_TIMEZONE } from '#shared/times/zones';
import { passWindow, untilClose, type WindowChoice } from './pass-window';

/** A Monday, at one o'clock in Chicago. */
const NOW = Date.parse('2030-08-05T18:00:00Z');
/**
 * Starts in an hour, and its window ends a day after that: 25 hours from `NOW`.
 */
const CUP = { id: 'cup', startsAt: new Date(NOW + HOUR_MS).toISOString() } as never;
/**
 * A start in 30 days would need a window of 31, beyond the 14 that are allowed.
 */
const FAR = { id: 'far', startsAt: new Date(NOW + 30 * DAY_MS).toISOString() } as never;
/**
 * `NOW` is 13:00 there and the shop closes at 21:00, which gives the 8 hours expected below.
 */
const SHOP = { timezone: 'America/Chicago', hours: { mon: [{ open: '10:00', close: '21:00' }] } } as never;

const at = (ms: number) => new Date(NOW + ms).toISOString();
/**
 * Writes a moment as the fields of the form hold it. `passWindow` reads it back in the shop's
 * zone, so the default zone has to agree with that of `SHOP`.
 */
const entered = (ms: number) => dateTimeField(at(ms), DEFAULT_SHOP_TIMEZONE);

// It is 22:00 on Saturday in both rows. Three o'clock is five hours away by the wall clock, but
// six real hours when clocks go back and four when they go forward.
test.each([
  ['go back', '2030-11-03T03:00:00Z', '2030-11-03T09:00:00.000Z'],
  ['go forward', '2030-03-10T04:00:00Z', '2030-03-10T08:00:00.000Z'],
])('a shop closes at three in the night in which clocks %s', (_, now, closing) => {
  // Closes earlier on the clock than it opens, so Saturday's hours run into Sunday.
  const late = { timezone: 'America/Chicago', hours: { sat: [{ open: '10:00', close: '03:00' }] } } as never;
  expect(untilClose(late, Date.parse(now))?.endsAt).toBe(closing);
});

// A pair holds the expected start and end in milliseconds from `NOW`; a text is the expected
// refusal. The window of exactly fourteen days also begins four minutes ago, within the grace for
// a start.
test.each<[string, Partial<WindowChoice>, string | [number, number]]>([
  ['two hours', { kind: 'next2h' }, [0, 2 * HOUR_MS]],
  ['until the shop closes', { kind: 'todayUntilClose' }, [0, 8 * HOUR_MS]],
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
  ['a tournament', { kind: 'tournament', tournamentId: 'cup' }, [0, DAY_MS + HOUR_MS]],
  ['no tournament', { kind: 'tournament' }, 'Pick a tournament.'],
  [
    'one too far off',
    { kind: 'tournament', tournamentId: 'far' },
    'That time window is not available right now.',
  ],
])('%s', (_, choice, expected) => {
  // Each row names only the fields it needs; the others stay empty, as in a form nobody has filled
  // in.
  const window = passWindow(
    { kind: 'custom', start: '', end: '', tournamentId: '', ...choice },
    { shop: SHOP, tournaments: [CUP, FAR], now: NOW },
  );
  expect(typeof window === 'string' ? window : [window.startsAt, window.endsAt]).toEqual(
    typeof expected === 'string' ? expected : expected.map(at),
  );
});
