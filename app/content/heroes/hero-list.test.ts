/*
 * Checks how the hero list joins the roster with the tiers. The list is built while its module is
 * evaluated, so the mocks must be registered before the import and the modules reset before each
 * test.
 */
import { beforeEach, expect, test, vi } from 'vitest';

const announced = { slug: 'clockmaker', name: 'Clockmaker', set: 'Vanguard' };

/** Loads the list with an additional hero on the roster. */
async function listWith(tiers: Record<string, string>) {
  vi.doMock('#shared/codex/roster', () => ({
    ALL_HEROES: [{ slug: 'monk' }, announced],
    isExtraRosterHero: (slug: string) => slug === announced.slug,
  }));
  vi.doMock('#shared/codex/hero-tiers', () => ({ HERO_TIERS: tiers }));
  return (await import('./hero-list')).ALL_HEROES;
}

beforeEach(() => void vi.resetModules());

test("heroes get their tier, and those that aren't released yet are marked", async () => {
  expect(await listWith({ monk: 'B', clockmaker: 'S' })).toEqual([
    { slug: 'monk', tier: 'B' },
    { ...announced, tier: 'S', unreleased: true },
  ]);
});

test('a hero without a tier throws an error immediately', async () => {
  // The error comes from the import itself, whose promise rejects.
  await expect(listWith({ monk: 'B' })).rejects.toThrow(
    'all-characters: no HERO_TIERS entry for slug "clockmaker"',
  );
});
