/*
 * Generates Star Wars: Unlimited cards with made-up names and texts. `make` picks a kind from a
 * weighted list and adds a rarity. Most kinds extend a shared base of aspect, cost and text; bases
 * and leaders replace parts of it. Leaders also have a back side with its own numbers.
 */
import type { Chance } from '../../../core/chance';
import { CREATURES, HAPPENINGS, PLACES, THINGS, TRAITS } from '../words';
import type { CardDraft, CardGame, MakeCard } from './card-game';

const ASPECTS = ['Vigilance', 'Command', 'Aggression', 'Cunning', 'Heroism', 'Villainy'] as const;
/**
 * These fill the `traits` field, while the imported `TRAITS` only go into names.
 */
const TRAITS_OF_UNITS = ['CLERK', 'GARDENER', 'PILOT', 'TEAPOT', 'TRADER'] as const;

const TEXTS = [
  'When Played: Deal 2 damage to a unit that wasn’t listening.',
  'On Attack: You may exhaust a unit, and it may be glad of it.',
  'Action [1 resource]: Heal 2 damage from your base.\nUse this only while you are losing.',
  'While you control another pilot, this unit gets +1/+1.',
] as const;

/**
 * The one drawn aspect serves as `aspects` and as `colors`, which the Aspect filter reads.
 */
function aligned(chance: Chance, type: string): Omit<CardDraft, 'name'> {
  const aspects = [chance.one(ASPECTS)];
  return { type, aspects, colors: aspects, cost: chance.number(1, 9), text: chance.one(TEXTS) };
}

/**
 * `Ground` is listed twice, so about two in three units fight there.
 */
const unit: MakeCard = (chance) => ({
  ...aligned(chance, 'Unit'),
  name: `${chance.one(TRAITS)} ${chance.one(CREATURES)}`,
  arena: chance.one(['Ground', 'Ground', 'Space']),
  traits: [chance.one(TRAITS_OF_UNITS)],
  power: chance.number(0, 8),
  hp: chance.number(1, 9),
});

/**
 * The name is drawn up front because front and back must share it.
 */
const leader: MakeCard = (chance) => {
  const name = `${chance.one(['Admiral', 'Governor', 'Professor'])} ${chance.one(CREATURES)}`;
  const traits = [chance.one(TRAITS_OF_UNITS)];
  // The fixed text replaces the one from `aligned`; the back draws a text of its own. Power and HP
  // exist only on the back.
  return {
    ...aligned(chance, 'Leader'),
    name,
    subtitle: chance.one(['Never on Time', 'Friend of Nobody’s Aunt', 'Keeper of the Spare Key']),
    unique: true,
    traits,
    text: 'Action [exhaust]: Choose a friendly unit. It attacks, and writes a report about it.',
    epicAction: 'Epic Action: If you control 5 or more resources, deploy this leader.',
    back: {
      name,
      type: 'Leader Unit',
      subtitle: 'Out of the Office',
      power: chance.number(2, 6),
      hp: chance.number(4, 8),
      text: chance.one(TEXTS),
      epicAction: '',
    },
  };
};

/**
 * Five of nine places are units. A base sets `cost` and `text` to undefined after the spread to
 * drop the values from `aligned`, so a cost filter leaves bases out. Its HP of 25 to 30 is far
 * above a unit's 1 to 9.
 */
const KINDS = [
  unit,
  unit,
  unit,
  unit,
  unit,
  leader,
  (chance) => ({
    ...aligned(chance, 'Base'),
    name: `${chance.one(TRAITS)} ${chance.one(PLACES)}`,
    cost: undefined,
    hp: chance.number(25, 30),
    text: undefined,
    epicAction: chance.onceIn(2) ? 'Epic Action: Ready a unit that has slept long enough.' : undefined,
  }),
  (chance) => ({ ...aligned(chance, 'Event'), name: chance.one(HAPPENINGS) }),
  (chance) => ({
    ...aligned(chance, 'Upgrade'),
    name: `${chance.one(TRAITS)} ${chance.one(THINGS)}`,
    power: chance.number(0, 3),
    hp: chance.number(0, 3),
  }),
] as const satisfies readonly MakeCard[];

/**
 * Arena and traits aren't set on every kind: only units have an arena, and only units and leaders
 * have traits.
 */
export const STAR_WARS: CardGame = {
  sets: 6,
  facets: [
    { id: 'colors', label: 'Aspect', kind: 'enum' },
    { id: 'type', label: 'Type', kind: 'enum' },
    { id: 'arena', label: 'Arena', kind: 'enum' },
    { id: 'traits', label: 'Trait', kind: 'enum-search' },
    { id: 'rarity', label: 'Rarity', kind: 'enum' },
    { id: 'cost', label: 'Cost', kind: 'range' },
  ],
  // Each of the four rarities is listed once, whatever the kind of card.
  make: (chance) => ({
    ...chance.one(KINDS)(chance),
    rarity: chance.one(['Common', 'Uncommon', 'Rare', 'Legendary']),
  }),
};
