/*
 * Feeds raw records to the card model for Pokémon and Star Wars and checks which content survives,
 * which is dropped and when the result is null. The limit for retreat pips is tested directly on
 * its own function.
 */
import { expect, test } from 'vitest';
import { cardBodyModel } from './card-body';
import { retreatPips } from './pokemon-card';

test('a Pokémon card shows the content of its record, and has no body without any', () => {
  // HP alone is enough for a model although `hasBody` is false, so a non-null model doesn't imply
  // a body.
  expect(cardBodyModel({ hp: 70 }, 'POKEMON_TCG')).toEqual({
    kind: 'pokemon',
    stage: '',
    evolvesFrom: '',
    hp: '70',
    regulationMark: '',
    abilities: [],
    attacks: [],
    rules: [],
    rulesAreBody: false,
    weaknesses: [],
    resistances: [],
    retreat: [],
    hasBody: false,
    tileStats: ['HP 70'],
  });
  // Nothing here counts as content: the attack has no name, the retreat is a string instead of a
  // number, and a card name alone isn't enough.
  expect(cardBodyModel({ name: 'Blank', attacks: [{ damage: 30 }], retreat: '2' }, 'pokemon')).toBeNull();
  expect(cardBodyModel([], 'pokemon')).toBeNull();
  expect(cardBodyModel({ hp: 70 }, 'MTG')).toBeNull();
});

test("an ability without a name is kept, an attack without one isn't", () => {
  // The ability with only a type and the bare string "Fly" must both disappear. The rules hold 31
  // non-empty texts, of which 24 remain, the value of `CARD_LIST_MAX`.
  const model = cardBodyModel(
    {
      type: 'Trainer',
      stage: 'Basic',
      abilities: [{ text: 'Draw.' }, { type: 'Poké-Power', name: 'Shift' }, { type: 'Ability' }, 'Fly'],
      attacks: [{ name: 'Ember', cost: ['Fire', '', 'colorless'], damage: '30+' }, { damage: 10 }],
      rules: ['', 'Discard {R}.', ...Array(30).fill('Again.')],
      weaknesses: [{ type: 'Water', value: '×2' }, { value: '-30' }],
    },
    'pokemon-tcg',
  );
  expect(model).toMatchObject({
    abilities: [
      { label: 'Ability', name: '', text: [{ value: 'Draw.' }] },
      { label: 'Poké-Power', name: 'Shift', text: [] },
    ],
    attacks: [{ name: 'Ember', damage: '30+', cost: [{ letter: 'R' }, { letter: 'C' }], text: [] }],
    rules: { length: 24 },
    rulesAreBody: true,
    weaknesses: [{ pip: { name: 'Water' }, value: '×2' }],
    hasBody: true,
    tileStats: ['Basic'],
  });
});

test('a retreat shows at most eight energies', () => {
  // 2.7 is rounded down to 2, 12 is capped at 8, -1 is raised to 0, and the string "3" counts as
  // no number.
  expect([2.7, 12, -1, '3'].map((retreat) => retreatPips(retreat).length)).toEqual([2, 8, 0, 0]);
});

// A back with only `hp` becomes null, and `unique` must be a real boolean: "yes" doesn't count.
test.each([
  [
    { power: 3, back: { name: 'Hero' } },
    { back: { name: 'Hero', text: '' }, tileStats: ['3/-'] },
  ],
  [
    { arena: 'Ground / Space', back: { hp: 4 } },
    { arena: ['Ground', 'Space'], back: null, tileStats: ['Ground/Space'] },
  ],
  [{ unique: true }, { unique: true, tileStats: [] }],
  [{ unique: 'yes', name: 'Blank', text: 'Nothing.', cost: 2 }, null],
])('the Star Wars card %j', (card, model) => {
  const actual = cardBodyModel(card, 'STAR_WARS_UNLIMITED');
  if (model) expect(actual).toMatchObject(model);
  else expect(actual).toBeNull();
});
