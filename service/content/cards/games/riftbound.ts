/*
 * Generates Riftbound cards with made-up names and texts. `make` picks a kind from a weighted list
 * and adds a rarity. Units, spells and gear share a base with domain, cost and text, while
 * battlefields are built without it.
 */
import type { Chance } from '../../../core/chance';
import { CREATURES, HAPPENINGS, PLACES, THINGS, TRAITS } from '../words';
import type { CardDraft, CardGame, MakeCard } from './card-game';

const DOMAINS = ['Fury', 'Calm', 'Mind', 'Body', 'Chaos', 'Order'] as const;

const TEXTS = [
  '[Punctual] (This can be played before anybody expects it.)',
  'When you play me, ready something that looks tired.',
  '[Stubborn 2] (I have +2 might while I would rather not.)',
  'When I conquer, draw 1, then offer\nyour opponent a seat.',
] as const;

/**
 * One drawn domain fills both `domain` and `colors`; the Domain filter reads the latter.
 */
function ofDomain(chance: Chance, type: string): Omit<CardDraft, 'name'> {
  const domain = chance.one(DOMAINS);
  return { type, domain, colors: [domain], cost: chance.number(1, 9), text: chance.one(TEXTS) };
}

/**
 * Power is set for about one unit in three and otherwise undefined, so it is missing from the
 * response.
 */
const unit: MakeCard = (chance) => ({
  ...ofDomain(chance, 'Unit'),
  name: `${chance.one(TRAITS)} ${chance.one(CREATURES)}`,
  might: chance.number(1, 9),
  power: chance.onceIn(3) ? chance.number(1, 3) : undefined,
});

/**
 * Three of six places are units. Battlefields have neither colours nor cost, so filtering by
 * domain or cost leaves them out.
 */
const KINDS = [
  unit,
  unit,
  unit,
  (chance) => ({ ...ofDomain(chance, 'Spell'), name: chance.one(HAPPENINGS) }),
  (chance) => ({ ...ofDomain(chance, 'Gear'), name: `${chance.one(TRAITS)} ${chance.one(THINGS)}` }),
  (chance) => ({
    name: `The ${chance.one(TRAITS)} ${chance.one(PLACES)}`,
    type: 'Battlefield',
    text: 'While you hold this place, you choose the music.',
  }),
] as const satisfies readonly MakeCard[];

/**
 * With a single set, a filter by set can't narrow this game's cards.
 */
export const RIFTBOUND: CardGame = {
  sets: 1,
  facets: [
    { id: 'colors', label: 'Domain', kind: 'enum' },
    { id: 'type', label: 'Type', kind: 'enum' },
    { id: 'rarity', label: 'Rarity', kind: 'enum' },
    { id: 'cost', label: 'Energy', kind: 'range' },
    { id: 'might', label: 'Might', kind: 'range' },
  ],
  make: (chance) => ({
    ...chance.one(KINDS)(chance),
    rarity: chance.one(['Common', 'Uncommon', 'Rare', 'Epic']),
  }),
};
