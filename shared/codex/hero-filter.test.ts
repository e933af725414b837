/*
 * Checks filters and sort orders on the roster plus one invented hero, who shows how missing
 * properties are treated. Each case overrides a few fields of a filter that lets everyone through,
 * and compares the names in the result.
 */
import { expect, test } from 'vitest';
import { filterHeroes, type HeroFilter } from './hero-filter';
import type { ListedHero } from './hero-order';
import { HERO_ROSTER } from './roster';

const everyone: HeroFilter = { sets: new Set(), archetypes: new Set(), query: '', sort: 'name' };
const newcomer: ListedHero = { slug: 'newcomer', name: 'Newcomer', set: 'Season 9' };
const heroes: ListedHero[] = [newcomer, ...HERO_ROSTER];
const namesOf = (filter: Partial<HeroFilter>) =>
  filterHeroes(heroes, { ...everyone, ...filter }).map(({ name }) => name);

test('filters narrow the list, and exclude heroes without the property', () => {
  // The roster's 45 heroes and the newcomer.
  expect(namesOf({})).toHaveLength(46);
  expect(namesOf({ query: ' X-m ' })).toHaveLength(9);
  expect(namesOf({ sets: new Set(['Vanguard']), archetypes: new Set(['All-In']) })).toEqual(['Duelist']);
  // A complexity of either 4 or 6 is enough, but the tier must match as well.
  expect(namesOf({ tiers: new Set(['S']), complexities: new Set([4, 6]) })).toEqual([
    'Black Widow',
    'Forge Master',
    'Shadow Thief',
  ]);
  // The given tiers replace those used above: only the newcomer has one here, so the three heroes
  // drop out.
  expect(namesOf({ tiers: new Set(['S']), tierBySlug: { newcomer: 'S' } })).toEqual(['Newcomer']);
  for (const choice of [{ archetypes: new Set(['All-In']) }, { complexities: new Set([1]) }]) {
    expect(namesOf(choice)).not.toContain('Newcomer');
  }
});

test('heroes of equal difficulty are sorted by name in both directions, and unknown sets come last', () => {
  expect(namesOf({ sort: 'complexity-desc' }).slice(0, 3)).toEqual(['Artificer', 'Treant', 'Vampire Lord']);
  // The newcomer has no complexity and comes before the easiest heroes.
  expect(namesOf({ sort: 'complexity-asc' }).slice(0, 3)).toEqual(['Newcomer', 'Barbarian', 'Gunslinger']);
  expect(namesOf({ sort: 'set' })[0]).toBe('Barbarian');
  expect(namesOf({ sort: 'set' }).at(-1)).toBe('Newcomer');
});
