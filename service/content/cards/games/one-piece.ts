/*
 * Generates One Piece cards with made-up names and effects. `make` picks a kind from a weighted
 * list, and that kind completes a shared base of colour, cost and effect. Leaders are built from a
 * whole character, with some fields replaced.
 */
import type { Chance } from '../../../core/chance';
import { CREATURES, HAPPENINGS, PLACES, TRAITS } from '../words';
import type { CardDraft, CardGame, MakeCard } from './card-game';

const COLORS = ['Red', 'Green', 'Blue', 'Purple', 'Black', 'Yellow'] as const;

const EFFECTS = [
  '[On Arrival] Look at 5 cards from the top of your deck; keep the one with the best hat.',
  '[Any Time] [Once a Day] Give up to 1 of your Characters +1000 power and a biscuit.',
  '[While Rowing] If you have 2 or less Life cards, draw 1 card.',
  '[High Tide] All your sailors get +1000 power. (Those who are seasick sit down.)',
] as const;

/**
 * Leaves out the name, which the return type makes each caller add.
 */
function colored(chance: Chance, type: string): Omit<CardDraft, 'name'> {
  return { type, colors: [chance.one(COLORS)], cost: chance.number(1, 10), text: chance.one(EFFECTS) };
}

/**
 * Power comes in thousands, from 2000 to 12000.
 */
const character: MakeCard = (chance) => ({
  ...colored(chance, 'Character'),
  name: `${chance.one(TRAITS)} ${chance.one(CREATURES)}`,
  subtypes: [chance.one(['Harbour Choir', 'Lighthouse Crew', 'Rowing Club'])],
  attribute: chance.one(['Slash', 'Strike', 'Wisdom']),
  power: chance.number(2, 12) * 1000,
  counter: chance.one([1000, 2000]),
});

/**
 * Four of seven places are characters. The leader's own fields must follow the spread to replace
 * the character's: its cost becomes 4 or 5 and its power 5000. The undefined counter removes the
 * drawn one, since JSON leaves such fields out.
 */
const KINDS = [
  character,
  character,
  character,
  character,
  (chance) => ({
    ...character(chance),
    type: 'Leader',
    name: `Captain ${chance.one(CREATURES)}`,
    cost: chance.number(4, 5),
    power: 5000,
    counter: undefined,
  }),
  (chance) => ({ ...colored(chance, 'Event'), name: chance.one(HAPPENINGS) }),
  (chance) => ({ ...colored(chance, 'Stage'), name: `The ${chance.one(TRAITS)} ${chance.one(PLACES)}` }),
] as const satisfies readonly MakeCard[];

export const ONE_PIECE: CardGame = {
  sets: 9,
  facets: [
    { id: 'colors', label: 'Colour', kind: 'enum' },
    { id: 'type', label: 'Type', kind: 'enum' },
    { id: 'rarity', label: 'Rarity', kind: 'enum' },
    { id: 'cost', label: 'Cost', kind: 'range' },
    { id: 'power', label: 'Power', kind: 'range' },
  ],
  // Events and stages have no power, so a power filter leaves them out.
  make: (chance) => ({
    ...chance.one(KINDS)(chance),
    rarity: chance.one(['Common', 'Uncommon', 'Rare', 'Super Rare', 'Secret Rare']),
  }),
};
