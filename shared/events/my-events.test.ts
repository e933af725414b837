/*
 * Covers which tournaments `myEventsList` keeps, how it orders and merges them, and the short
 * texts for standings and start times. The times are relative to a fixed `NOW`, so the results
 * don't depend on the clock.
 */
import { expect, test } from 'vitest';
import { myEventsList, standingSummary, startsInLabel } from './my-events';

const NOW = new Date('2026-03-10T12:00:00Z');

/** A tournament that starts in this number of days. */
function tournament(id: string, days: number, fields = {}) {
  const startsAt = new Date(NOW.getTime() + days * 86_400_000).toISOString();
  return { id, name: id, status: 'registration', startsAt, ...fields };
}

test('running tournaments come first, then upcoming ones, without duplicates', () => {
  // Exactly 7 days ahead is still listed, 8 days ahead or 3 days past is not. The demo is dropped
  // although it is active, and so are the null entry and the one with an empty id.
  const playing = [
    tournament('next week', 7),
    tournament('too late', 8),
    tournament('over', -3),
    tournament('demo', 0, { status: 'active', isDemo: true }),
    tournament('both', 1, { joinCode: 'ABC', hostShop: { name: 'Anvil' }, standing: { wins: 1 } }),
    null,
    tournament('', 1),
  ];
  // "both" is in the two lists, and the row from `playing` must win because only that one carries
  // the standing and join code.
  const hosting = [tournament('both', 1), tournament('running', 0, { status: 'active', name: '' })];
  const rows = myEventsList(playing, hosting, NOW);
  expect(rows.map(({ id, role }) => `${id} ${role}`)).toEqual([
    'running hosting',
    'both playing',
    'next week playing',
  ]);
  expect(rows[0]).toMatchObject({ name: 'Untitled', statusLabel: 'In progress', standing: '', joinCode: '' });
  expect(rows[1]).toMatchObject({
    shopName: 'Anvil',
    joinCode: 'ABC',
    standing: '1-0 · 0 pts',
    statusLabel: 'Starts in 1d',
  });
});

test('at most five tournaments are listed', () => {
  // Days 7 to 0 all lie within the listed period and are given in reverse, so the result shows
  // that sorting happens before the cut to five. The string "none" isn't an array and adds no
  // rows.
  const many = Array.from({ length: 8 }, (_, day) => tournament(`day ${7 - day}`, 7 - day));
  expect(myEventsList(many, 'none', NOW).map(({ id }) => id)).toEqual(
    [0, 1, 2, 3, 4].map((day) => `day ${day}`),
  );
});

test.each([
  [{ wins: 3, losses: 1, matchPoints: 9, rank: 2 }, '3-1 · 9 pts · Rank #2'],
  [
    { wins: 2, losses: 1, draws: 1, matchPoints: 7, dropped: true, approved: false },
    '2-1-1 · 7 pts · Dropped',
  ],
  [{ approved: false, rank: 0 }, '0-0 · 0 pts · Awaiting approval'],
  [null, ''],
])('the standing %j reads "%s"', (standing, text) => {
  expect(standingSummary(standing)).toBe(text);
});

// Units are rounded down: 47 hours read as 1 day, and 0.9 minutes as no minute at all.
test.each([
  [-90, 'Starts now'],
  [0.9, 'Starts now'],
  [59.9, 'Starts in 59m'],
  [60 * 24 - 1, 'Starts in 23h'],
  [60 * 47, 'Starts in 1d'],
])('%f minutes before the start the label is "%s"', (minutes, text) => {
  expect(startsInLabel(minutes * 60_000, 0)).toBe(text);
});
