/*
 * Makes up one card at a time from word lists and a seeded source of chance. `make` first picks a
 * kind, lets it fill in its own fields from the same source, and then adds the rarity. The
 * sequence of draws is therefore part of the result: inserting or moving a draw changes the cards
 * that a given seed yields.
 */
import { CREATURES, HAPPENINGS, THINGS, TRAITS } from '../words';
import type { CardGame, MakeCard } from './card-game';

/**
 * For monsters only. Spells and traps put 'SPELL' or 'TRAP' in the same field, so the attribute
 * filter covers them as well.
 */
const ATTRIBUTES = ['LIGHT', 'DARK', 'EARTH', 'WATER', 'FIRE', 'WIND', 'DIVINE'] as const;

const EFFECTS = [
  'If this card is Summoned: You can add 1 card from your Deck to your hand that you had forgotten about. You can only use this effect of each card once per turn.',
  'Cannot be destroyed by battle on weekdays.',
  'Once per turn: You can target 1 monster on the field; ask it to leave, until the End Phase.',
  'When your opponent activates an effect: Negate it, and if you do, say sorry.',
] as const;

/**
 * 'Effect Monster' is listed twice to double its weight. Attack and defence are drawn in steps of
 * 100, so a draw of 25 becomes 2500.
 */
const monster: MakeCard = (chance) => ({
  name: `${chance.one(TRAITS)} ${chance.one(CREATURES)}`,
  type: chance.one(['Normal Monster', 'Effect Monster', 'Effect Monster', 'Fusion Monster']),
  subtypes: [chance.one(['Beast', 'Machine', 'Pastry', 'Sea Serpent', 'Spellcaster'])],
  attribute: chance.one(ATTRIBUTES),
  level: chance.number(1, 12),
  atk: chance.number(0, 40) * 100,
  def: chance.number(0, 35) * 100,
  text: chance.one(EFFECTS),
});

/**
 * The repeated entry is a weight: three of the five places go to monsters, one each to spells and
 * traps.
 */
const KINDS = [
  monster,
  monster,
  monster,
  (chance) => ({
    name: `${chance.one(TRAITS)} ${chance.one(THINGS)}`,
    type: 'Spell Card',
    subtypes: [chance.one(['Continuous', 'Equip', 'Field', 'Quick-Play'])],
    attribute: 'SPELL',
    text: chance.one(EFFECTS),
  }),
  (chance) => ({
    name: chance.one(HAPPENINGS),
    type: 'Trap Card',
    subtypes: [chance.one(['Continuous', 'Counter', 'Normal'])],
    attribute: 'TRAP',
    text: chance.one(EFFECTS),
  }),
] as const satisfies readonly MakeCard[];

/**
 * Each facet id is the name of a field on the made cards. Spells and traps carry no level, ATK or
 * DEF.
 */
export const YUGIOH: CardGame = {
  sets: 20,
  facets: [
    { id: 'attribute', label: 'Attribute', kind: 'enum' },
    { id: 'type', label: 'Card type', kind: 'enum' },
    { id: 'subtypes', label: 'Monster type', kind: 'enum-search' },
    { id: 'level', label: 'Level', kind: 'range' },
    { id: 'atk', label: 'ATK', kind: 'range' },
    { id: 'def', label: 'DEF', kind: 'range' },
  ],
  make: (chance) => ({
    ...chance.one(KINDS)(chance),
    rarity: chance.one(['Common', 'Rare', 'Super Rare', 'Ultra Rare', 'Secret Rare']),
  }),
};
