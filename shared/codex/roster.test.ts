/*
 * Guards the hand-written roster and tier tables against gaps, duplicates and accidental edits.
 */
import { expect, test } from 'vitest';
import { HERO_TIERS, TIER_LETTERS } from './hero-tiers';
import { ALL_HEROES, HERO_ROSTER, isExtraRosterHero } from './roster';

test('every hero stands once, by slug, and has a tier', () => {
  const slugs = HERO_ROSTER.map(({ slug }) => slug);
  expect(slugs).toHaveLength(45);
  // Checks two things at once: a duplicate would make the right side shorter, and a misplaced slug
  // would change the order.
  expect(slugs).toEqual([...new Set(slugs)].sort());
  expect(Object.keys(HERO_TIERS).sort()).toEqual(ALL_HEROES.map(({ slug }) => slug).sort());
  const tiers = Object.values(HERO_TIERS);
  const counts = TIER_LETTERS.map((tier) => tiers.filter((other) => other === tier).length);
  // From S to D; the counts add up to the 45 heroes.
  expect(counts).toEqual([4, 11, 9, 6, 15]);
  expect(slugs.some(isExtraRosterHero)).toBe(false);
});
