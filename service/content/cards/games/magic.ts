/*
 * Generates Magic cards with made-up names and texts. `make` first decides whether the card is a
 * rare landscape battle, otherwise picks from the weighted kinds, and then adds the rarity.
 * Creatures and spells take their cost from one drawn colour, so the symbols in the cost match
 * `colors`.
 */
import type { Chance } from '../../../core/chance';
import { CREATURES, HAPPENINGS, PLACES, THINGS, TRAITS } from '../words';
import type { CardDraft, CardGame, MakeCard } from './card-game';

const COLORS = ['W', 'U', 'B', 'R', 'G'] as const;

const WHILE_THERE = [
  'Tap: Add {C}.',
  '{1}, Tap: Look at the top card of any library. Put it back politely.',
  'Whenever you sneeze, draw a card.',
  'As long as it rains, this gets +1/+1.',
  '{2}{G}: Wake it up. (It may attack from now on.)',
  'When this leaves, its owner tells everybody where it went.',
] as const;

const ONCE = [
  'Draw two cards, then apologise for one of them.',
  'Deal 3 damage to whoever arrived last.',
  'Return a creature to its owner’s hand. It takes the stairs.',
  'Each player puts away a card that they never play anyway.',
  'Gain 4 life. {W} was spent on this? Gain 6 instead.',
] as const;

/**
 * With 2 and `G` this gives `{2}{G}`, or `{2}{G}{G}` about once in three times. A generic part of
 * 0 is left out, so the cost may be just `{G}`.
 */
function costOf(chance: Chance, color: string): string {
  const generic = chance.number(0, 5);
  return `${generic > 0 ? `{${generic}}` : ''}{${color}}${chance.onceIn(3) ? `{${color}}` : ''}`;
}

/**
 * Three of the seven places are creatures. `creature` can be listed before its definition because
 * function declarations are hoisted. Artifacts and lands have an empty `colors`, and lands have no
 * cost.
 */
const KINDS = [
  creature,
  creature,
  creature,
  (chance) => ({ ...spell(chance, 'Instant'), text: chance.one(ONCE) }),
  (chance) => ({ ...spell(chance, 'Sorcery'), text: chance.one(ONCE) }),
  (chance) => ({
    name: `${chance.one(TRAITS)} ${chance.one(THINGS)}`,
    type: 'Artifact',
    cost: `{${chance.number(1, 6)}}`,
    colors: [],
    text: chance.one(WHILE_THERE),
  }),
  (chance) => ({
    name: `${chance.one(TRAITS)} ${chance.one(PLACES)}`,
    type: 'Land',
    colors: [],
    text: `Tap: Add {${chance.one(COLORS)}} or {${chance.one(COLORS)}}.`,
  }),
] as const satisfies readonly MakeCard[];

/**
 * As a `const` defined after `KINDS`, this can't be listed there; `make` calls it directly. The
 * name must follow the spread, because it replaces the one from `spell`.
 */
const battle: MakeCard = (chance) => ({
  ...spell(chance, 'Battle'),
  name: `The Siege of the ${chance.one(PLACES)}`,
  orientation: 'landscape',
  text: 'When the last chair is taken, its defender makes tea for everybody.',
});

/**
 * The same word ends the name and becomes the subtype, so the subtype filter agrees with the name.
 * The two abilities are separated by a line break, which the drawing keeps.
 */
function creature(chance: Chance): CardDraft {
  const color = chance.one(COLORS);
  const kind = chance.one(CREATURES);
  return {
    name: `${chance.one(TRAITS)} ${kind}`,
    type: 'Creature',
    subtypes: [kind],
    cost: costOf(chance, color),
    colors: [color],
    text: chance.two(WHILE_THERE).join('\n'),
    power: chance.number(0, 7),
    toughness: chance.number(1, 8),
  };
}

/**
 * Sets no text; each caller adds one that suits the type.
 */
function spell(chance: Chance, type: string): CardDraft {
  const color = chance.one(COLORS);
  return { name: chance.one(HAPPENINGS), type, cost: costOf(chance, color), colors: [color] };
}

export const MAGIC: CardGame = {
  sets: 24,
  facets: [
    { id: 'colors', label: 'Colour', kind: 'enum' },
    { id: 'type', label: 'Type', kind: 'enum' },
    { id: 'subtypes', label: 'Subtype', kind: 'enum-search' },
    { id: 'rarity', label: 'Rarity', kind: 'enum' },
    { id: 'power', label: 'Power', kind: 'range' },
  ],
  // About 1 card in 30 is a battle. The others share 29/30, so creatures make up about 41% (29/30
  // × 3/7). `Common` is listed twice and comes up in 2 of 5 draws.
  make: (chance) => ({
    ...(chance.onceIn(30) ? battle(chance) : chance.one(KINDS)(chance)),
    rarity: chance.one(['Common', 'Common', 'Uncommon', 'Rare', 'Mythic']),
  }),
};
