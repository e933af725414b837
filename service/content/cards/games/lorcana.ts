/*
 * Generates Lorcana cards with made-up names and texts. `make` picks one of the kinds, lets it
 * build the card from the shared word lists, and adds a rarity. The kinds share a helper for ink,
 * cost and text, and add their own name and numbers.
 */
import type { Chance } from '../../../core/chance';
import { CREATURES, HAPPENINGS, PLACES, THINGS, TRAITS } from '../words';
import type { CardDraft, CardGame, MakeCard } from './card-game';

const INKS = ['Amber', 'Amethyst', 'Emerald', 'Ruby', 'Sapphire', 'Steel'] as const;

const TEXTS = [
  'FIRST TO ARRIVE When you play this character,\nyou may draw a card.',
  'GOOD MANNERS Your other characters can’t be challenged\nwhile this one is holding the door.',
  'Second Helping: Whenever this character quests, gain 1 lore. (Cake counts as lore.)',
  'ONE MORE STORY Once during your turn, you may ready this character. It can’t quest for the rest of this turn.',
  'Soft Landing (This character takes 1 less damage from stairs.)',
] as const;

/**
 * One drawn ink goes into both `ink` and `colors`, so the ink on a card always agrees with the
 * filter, which reads `colors`. Callers must add the name.
 */
function inked(chance: Chance, type: string): Omit<CardDraft, 'name'> {
  const ink = chance.one(INKS);
  return { type, ink, colors: [ink], cost: chance.number(1, 9), text: chance.one(TEXTS) };
}

/**
 * Lore starts at 1 here but at 0 for locations; actions and items have none and so don't count in
 * the lore range.
 */
const character: MakeCard = (chance) => ({
  ...inked(chance, 'Character'),
  name: `${chance.one(TRAITS)} ${chance.one(CREATURES)}`,
  subtypes: [chance.one(['Baker', 'Dreamer', 'Gardener', 'Sailor']), chance.one(['Cousin', 'Guest'])],
  strength: chance.number(0, 8),
  willpower: chance.number(1, 9),
  lore: chance.number(1, 4),
});

/**
 * Repeats are weights: `character` fills three of six places, so about half of the cards are
 * characters.
 */
const KINDS = [
  character,
  character,
  character,
  (chance) => ({ ...inked(chance, 'Action'), name: chance.one(HAPPENINGS) }),
  (chance) => ({ ...inked(chance, 'Item'), name: `${chance.one(TRAITS)} ${chance.one(THINGS)}` }),
  (chance) => ({
    ...inked(chance, 'Location'),
    name: `${chance.one(TRAITS)} ${chance.one(PLACES)}`,
    willpower: chance.number(4, 9),
    lore: chance.number(0, 2),
  }),
] as const satisfies readonly MakeCard[];

export const LORCANA: CardGame = {
  sets: 9,
  facets: [
    { id: 'colors', label: 'Ink', kind: 'enum' },
    { id: 'type', label: 'Type', kind: 'enum' },
    { id: 'rarity', label: 'Rarity', kind: 'enum' },
    { id: 'cost', label: 'Cost', kind: 'range' },
    { id: 'lore', label: 'Lore', kind: 'range' },
  ],
  // The card is drawn before its rarity, which doesn't depend on the kind.
  make: (chance) => ({
    ...chance.one(KINDS)(chance),
    rarity: chance.one(['Common', 'Uncommon', 'Rare', 'Super Rare', 'Legendary', 'Enchanted']),
  }),
};
