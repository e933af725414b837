/*
 * Pins down how a request for a demo tournament is checked and completed, how its default name is
 * built, and which seat a person takes over. The request cases vary one valid request, so each
 * error comes from the listed changes.
 */
import { expect, test } from 'vitest';
import { defaultDemoName, demoSeatPlan, validateDemoBuild } from './demo-tournaments';

const request = { shopId: ' shop ', size: 16, preset: 'teams_2v2', gameType: 'DICE_THRONE' };

test('team size and hero rule follow from the preset and the game', () => {
  const build = { ...request, shopId: 'shop', name: null, staffSeat: false };
  // A blank name becomes null, and 16 seats in teams of 2 make 8 teams.
  expect(validateDemoBuild({ ...request, name: ' \n ' })).toEqual({
    ok: true,
    value: { ...build, teamSize: 2, teams: 8, heroRule: null },
  });
  // The soft hyphen disappears from the name and the double space shrinks to one.
  const lorcana = { preset: 'lockout', gameType: 'LORCANA', name: 'Fri\u00adday  night', staffSeat: true };
  expect(validateDemoBuild({ ...request, ...lorcana })).toEqual({
    ok: true,
    value: { ...build, ...lorcana, name: 'Friday night', teamSize: 1, teams: null, heroRule: 'open' },
  });
});

// The first case also has a bad size, so it shows that unknown fields are reported first.
test.each([
  [{ size: 0, theme: 'dark' }, 'unknown_field'],
  [{ shopId: ' ' }, 'invalid_shop'],
  [{ size: 24 }, 'invalid_size'],
  [{ size: '16' }, 'invalid_size'],
  [{ preset: 'custom' }, 'invalid_preset'],
  [{ gameType: 'OTHER' }, 'invalid_game'],
  [{ name: 7 }, 'invalid_name'],
  [{ name: 'x'.repeat(61) }, 'invalid_name'],
  [{ staffSeat: 'yes' }, 'invalid_staff_seat'],
  [{ gameType: 'MTG' }, 'preset_game_mismatch'],
])('a request with %j is refused with %s', (changes, error) => {
  expect(validateDemoBuild({ ...request, ...changes })).toEqual({ ok: false, error });
});

test.each([null, [], new Date()])('%j is no request', (body) => {
  expect(validateDemoBuild(body)).toEqual({ ok: false, error: 'invalid_body' });
});

test("the default name contains the shop's name, shortened if necessary", () => {
  expect(defaultDemoName(undefined)).toBe('DEMO — Shop Showcase');
  expect(defaultDemoName(' The\tDice\u200b Den ')).toBe('DEMO — The Dice Den Showcase');
  // Exactly fits: 7 characters before the name, 44 of it and 9 after it make 60.
  expect(defaultDemoName('x'.repeat(44))).toHaveLength(60);
  // These 50 characters are too many. A cut after 43 would leave a space before the ellipsis,
  // which the expected name omits.
  expect(defaultDemoName(`${'x'.repeat(42)} yyyyyyy`)).toBe(`DEMO — ${'x'.repeat(42)}… Showcase`);
  // The emoji takes two UTF-16 units, and a cut after 43 would split it, so it goes entirely.
  expect(defaultDemoName(`${'x'.repeat(42)}🎲 and dice`)).toBe(`DEMO — ${'x'.repeat(42)}… Showcase`);
});

test('people replace the last bot, but never the first', () => {
  const seats = (...bots: boolean[]) => bots.map((bot, index) => ({ id: `seat ${index + 1}`, bot }));
  // A single bot is also the first one, so no seat is free.
  expect(demoSeatPlan(seats(true, false, false))).toBeNull();
  expect(demoSeatPlan(seats(false, true, false, true, false))).toBe('seat 4');
});
