/*
 * Checks how the age of captures decides what gets deleted, first by classifying plain values and
 * then by purging real folders. Each test gets its own temporary folder, and the current time is
 * passed in, so the limits of 30 and 37 days are reached without waiting.
 */
import { mkdir, mkdtemp, readdir, rm, symlink, utimes, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { DAY_MS } from '#shared/lib/dates';
import { classifyCaptureAge, removeExpired } from './retention';

const NOW = 1_700_000_000_000;
const daysAgo = (days: number) => NOW - days * DAY_MS;

// The limits are inclusive: exactly 30 days is already "grace" and 37 (30 + 7) "expired". A
// creation time two days ahead exceeds the tolerance of one day, so the folder's time decides. If
// neither time is usable, the result is "expired".
test.each([
  { created: daysAgo(29.9), modified: daysAgo(50), age: 'keep' },
  { created: daysAgo(30), modified: NOW, age: 'grace' },
  { created: daysAgo(37), modified: NOW, age: 'expired' },
  { created: new Date(daysAgo(31)).toISOString(), modified: NOW, age: 'grace' },
  { created: daysAgo(-2), modified: daysAgo(31), age: 'grace' },
  { created: Number.NaN, modified: new Date(daysAgo(1)), age: 'keep' },
  { created: Number.NaN, modified: daysAgo(-2), age: 'expired' },
])('a game created at $created in a folder changed at $modified: $age', ({ created, modified, age }) => {
  expect(classifyCaptureAge({ createdAt: created }, modified, NOW)).toBe(age);
});

let folder: string;
beforeEach(async () => {
  folder = await mkdtemp(join(tmpdir(), 'retention-'));
});
afterEach(() => rm(folder, { recursive: true }));

test('removes expired games, and links of any age', async () => {
  const games = [
    { name: 'fresh', days: 1, pendingRequest: false },
    { name: 'grace', days: 31, pendingRequest: false },
    { name: 'grace-pending', days: 31, pendingRequest: true },
    { name: 'old-pending', days: 37, pendingRequest: true },
  ];
  for (const { name, days, pendingRequest } of games) {
    await mkdir(join(folder, name));
    const meta = { v: 1, createdAt: daysAgo(days), pendingRequest };
    await writeFile(join(folder, name, 'meta.json'), JSON.stringify(meta));
  }
  // Plain files have no metadata, so their modification time counts. At 36 days a file is in its
  // grace days and stays, even with `allowGraceExpiry`.
  for (const [name, days] of [
    ['old-file', 37],
    ['newer-file', 36],
  ] as const) {
    await writeFile(join(folder, name), '');
    // `utimes` expects seconds, not milliseconds.
    await utimes(join(folder, name), daysAgo(days) / 1000, daysAgo(days) / 1000);
  }
  // The target is a fresh game, which must survive with its content when the link is removed.
  await symlink(join(folder, 'fresh'), join(folder, 'link'));

  expect((await removeExpired(folder, NOW, { allowGraceExpiry: false })).sort()).toEqual([
    'link',
    'old-file',
    'old-pending',
  ]);
  expect(await removeExpired(folder, NOW, { allowGraceExpiry: true })).toEqual(['grace']);
  expect(await readdir(folder)).toEqual(['fresh', 'grace-pending', 'newer-file']);
  expect(await readdir(join(folder, 'fresh'))).toEqual(['meta.json']);
});

test('removes no captures while the system clock is days behind', async () => {
  await mkdir(join(folder, 'game'));
  await writeFile(join(folder, 'game/meta.json'), JSON.stringify({ v: 1, createdAt: Date.now() }));
  // Seen from this time, both the creation time and the folder's own time lie 90 days ahead, which
  // stops the deletion.
  const monthsAgo = Date.now() - 90 * DAY_MS;
  expect(await removeExpired(folder, monthsAgo, { allowGraceExpiry: true })).toEqual([]);
});
