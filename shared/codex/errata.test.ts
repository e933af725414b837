/*
 * Checks that corrections reach a hero's basic abilities, upgrades, bonus abilities and ultimate,
 * and that the rest stays as it was. The expected record is spread from the original, so only
 * corrected fields are written out.
 */
import { expect, test } from 'vitest';
import { applyErrata } from './errata';

/**
 * Level 2 has no correction, null isn't an upgrade, Meditate is corrected only in its bonus
 * ability, and Quick Kick not at all.
 */
const monk = {
  id: 'monk',
  health: 50,
  abilities: [
    {
      name: 'Fist of Harmony',
      effects: ['Gain 1 Chi', 'Deal 5 dmg'],
      upgrades: [{ level: 1, effects: ['Gain 2 Chi'] }, { level: 2, effects: ['Gain 9 Chi'] }, null],
    },
    {
      name: 'Meditate',
      effects: ['Gain 5 Chi'],
      upgrades: [
        { level: 1, effects: ['Gain 6 Chi'], bonusAbilities: [{ name: 'Zen Strike', effects: [] }] },
      ],
    },
    { name: 'Quick Kick', effects: [] },
  ],
  ultimate: { name: 'Transcendence!', effects: ['Win'] },
};

test('corrections apply from their first day and change nothing else in the record', () => {
  const corrected = applyErrata(monk, '2027-01-01');
  const [fist, meditate, kick] = monk.abilities;
  expect(corrected).toEqual({
    ...monk,
    abilities: [
      {
        ...fist,
        effects: ['Gain 2 Chi', 'Deal 6 dmg'],
        upgrades: [{ level: 1, effects: ['Gain 3 Chi', 'Deal 6 dmg'] }, ...(fist?.upgrades?.slice(1) ?? [])],
      },
      {
        ...meditate,
        upgrades: [
          {
            level: 1,
            effects: ['Gain 6 Chi'],
            bonusAbilities: [{ name: 'Zen Strike', effects: ['Gain 2 chi', 'Deal 6 dmg'] }],
          },
        ],
      },
      kick,
    ],
    ultimate: {
      name: 'Transcendence!',
      effects: [
        'Gain Evasive & Cleanse',
        'Inflict Knockdown',
        'Increase Chi stack limit by 1, gain 6 Chi',
        'Deal 10 dmg',
      ],
    },
  });
  // `toEqual` would also accept a copy, so `toBe` checks that an ability without corrections is
  // the same object and that a second run creates nothing new.
  expect(corrected.abilities[2]).toBe(kick);
  expect(applyErrata(corrected, '2027-01-01')).toBe(corrected);
});

// As a string, "2027-02-30" is after the first day, so only the check for a real date stops it.
// The id `thor` takes precedence over the slug `monk`.
test.each([
  ['the day before', monk, '2026-12-31'],
  ['no real day', monk, '2027-02-30'],
  ['another hero', { ...monk, id: 'thor', slug: 'monk' }, '2027-01-01'],
  ['no hero', [monk], '2027-01-01'],
])('%s changes nothing', (_case, hero, date) => {
  expect(applyErrata<unknown>(hero, date)).toBe(hero);
});
