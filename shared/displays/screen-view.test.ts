/*
 * Checks which design a screen shows at a given moment: a takeover comes before a time slot, and a
 * slot before the screen's own design. The helpers build slots from whole hours and turn a day and
 * time in London into an instant, so the cases read as wall-clock times.
 */
import { expect, test } from 'vitest';
import { zonedWallToUtc } from '#shared/times/wall-times';
import { resolveEventTimeZone } from '#shared/times/zones';
import { resolveScreenView, type ScheduledDesign, type ScreenSituation } from './screen-view';

const LONDON = resolveEventTimeZone('Europe/London');
const screen = { theme: 'neon', layout: 'A', blocks: { pairings: { enabled: true } } } as const;
const EVERY_DAY = 127;
const FRIDAY = 1 << 5;

/** A time slot; `from` and `to` are hours. */
function slot(id: string, days: number, from: number, to: number, more: Partial<ScheduledDesign> = {}) {
  // Hours 20 to 2 become 1200 and 120, an overnight slot. A `to` of 24 becomes 1440, the highest
  // end that is valid.
  const times = { days, startMin: from * 60, endMin: to * 60 };
  return { id, createdAt: '2026-01-02T00:00:00Z', theme: 'cork', layout: 'B', ...times, ...more } as const;
}

/** The view at this day and time in June 2026 in London. June 5 is a Friday. */
function viewAt(time: string, schedules: ScreenSituation['schedules'], more: Partial<ScreenSituation> = {}) {
  const now = new Date(zonedWallToUtc(`2026-06-${time}`, LONDON) ?? '');
  return resolveScreenView({ screen, schedules, now, timezone: LONDON, ...more });
}

const EVENINGS = slot('evenings', EVERY_DAY, 18, 23);
/**
 * Starts on Fridays only, so it still runs on Saturday at 01:00, but not on Sunday at 01:00.
 */
const FRIDAY_NIGHT = slot('friday night', FRIDAY, 20, 2);

test.each([
  ['05 21:00', 'friday night'],
  ['05 19:00', 'evenings'],
  ['06 01:00', 'friday night'],
  ['07 01:00', null],
])('at %s the slot that started last is shown: %s', (time, id) => {
  // On Friday at 21:00 both slots are running, for 180 and 60 minutes, and the smaller number
  // wins. The null entry has to be skipped without an error.
  expect(viewAt(time, [EVENINGS, null, FRIDAY_NIGHT]).scheduleId).toBe(id);
});

test('of two slots with the same start the older one is shown, then the one with the lower id', () => {
  // By its id, 'z' would come after 'evenings', so only the earlier creation time can make it win.
  const older = slot('z', EVERY_DAY, 18, 23, { createdAt: '2026-01-01T00:00:00Z' });
  expect(viewAt('05 21:00', [EVENINGS, older]).scheduleId).toBe('z');
  // Start and creation time are equal here, so the ids decide: 'b' comes before 'evenings'.
  expect(viewAt('05 21:00', [EVENINGS, slot('b', EVERY_DAY, 18, 23)]).scheduleId).toBe('b');
});

test('a slot shows its preset as long as that exists', () => {
  const schedules = [slot('a', EVERY_DAY, 0, 24, { presetId: 'p' })];
  const preset = { id: 'p', theme: 'light', layout: 'C', blocks: {} } as const;
  const view = { source: 'schedule', takeoverMode: null, scheduleId: 'a' };
  expect(viewAt('05 12:00', schedules, { presets: [preset] })).toEqual({
    ...view,
    theme: 'light',
    layout: 'C',
    blocks: {},
  });
  // Without the preset, the slot's own theme and layout are used. The blocks come from the screen,
  // because a slot has none.
  expect(viewAt('05 12:00', schedules, { presets: [] })).toEqual({
    ...view,
    theme: 'cork',
    layout: 'B',
    blocks: screen.blocks,
  });
});

test('a tournament replaces the design, with its own theme if it has one', () => {
  // The evening slot is running at this time, so this also shows that a takeover wins over it.
  const view = viewAt('05 21:00', [EVENINGS], { takeover: { mode: 'pairings' } });
  expect(view).toEqual({ source: 'takeover', ...screen, takeoverMode: 'pairings', scheduleId: null });
  expect(viewAt('05 21:00', [], { takeover: { mode: 'auto', theme: 'light' } }).theme).toBe('light');
});

test('times are in the time zone of the shop, or in the default one', () => {
  // This is 4 PM in Chicago, before the slot starts.
  expect(viewAt('05 22:00', [EVENINGS], { timezone: 'Nowhere/Atall' }).source).toBe('default');
  // A null list of slots counts as an empty one.
  expect(viewAt('05 22:00', null).source).toBe('default');
});
