/*
 * Runs the roster rules on small literal inputs: sizes, block reasons, toggling, filling and
 * grouping. The `hero` helper uses the slug as the name too, so sorting by name can be checked
 * through the slugs alone.
 */
import { expect, test } from 'vitest';
import type { PickableHero } from './heroes';
import {
  autoFillRoster,
  groupHeroesBySet,
  rosterBlockReason,
  rosterSizeFor,
  toggleHero,
} from './roster-rules';

const hero = (slug: string, set = 'Season 1', fields: Partial<PickableHero> = {}): PickableHero => ({
  slug,
  name: slug,
  set,
  archetype: 'All-In',
  difficulty: 1,
  tier: 'C',
  ...fields,
});

test.each([
  ['draft', 4, 3],
  ['draft', 2, 2],
  ['draft', 0, 0],
  ['select', 4, 1],
  ['random', 14, 1],
] as const)('with the style %s and %d owned heroes the roster has %d', (style, owned, size) => {
  expect(rosterSizeFor(style, owned)).toBe(size);
});

test.each([
  ['draft', 1, 1, 1, 'Own at least 2 heroes to play Bring 3 Ban 1'],
  ['draft', 1, 3, 5, 'Select 3 heroes to continue'],
  ['draft', 2, 2, 2, null],
  ['select', 0, 1, 0, 'Own at least 1 hero to play Select a Hero'],
  ['random', 0, 1, 0, null],
] as const)(
  'why the roster is blocked with the style %s, %d of %d heroes chosen and %d owned',
  (style, selected, size, owned, reason) => {
    expect(rosterBlockReason(style, selected, size, owned)).toBe(reason);
  },
);

test('a full roster accepts no more heroes, and a random one contains no unreleased heroes', () => {
  expect(toggleHero(['a', 'b'], 'c', 2)).toEqual(['a', 'b']);
  expect(toggleHero(['a', 'b'], 'a', 2)).toEqual(['b']);
  const heroes = [hero('a'), hero('b'), hero('new', 'Season 1', { unreleased: true }), hero('c')];
  // The chosen b is kept, and the two places left meet exactly two other playable heroes, so a and
  // c must both be drawn. The result is sorted because its order depends on the shuffle.
  expect(autoFillRoster(heroes, ['b'], 3, () => 0).toSorted()).toEqual(['a', 'b', 'c']);
});

test('groups are in the order of the sets, and their totals ignore the filters', () => {
  // X-Men comes first here but second in the expected keys, so keeping the input order would fail.
  const heroes = [hero('rogue', 'X-Men'), hero('monk'), hero('ninja'), hero('golem', 'Homemade')];
  const all = { search: '', set: 'all', ownedOnly: false, sort: 'za' } as const;
  const groups = groupHeroesBySet(heroes, new Set(['monk']), all);
  expect(groups.map(({ key }) => key)).toEqual(['Season 1', 'X-Men', 'Homemade']);
  expect(groups[0]).toMatchObject({ heroes: [{ slug: 'ninja' }, { slug: 'monk' }], owned: 1, total: 2 });
  // Monk is the only owned hero, so the other two groups end up empty and disappear, while the
  // total of Season 1 stays 2.
  expect(groupHeroesBySet(heroes, new Set(['monk']), { ...all, ownedOnly: true })).toMatchObject([
    { key: 'Season 1', count: 1, total: 2 },
  ]);
});
