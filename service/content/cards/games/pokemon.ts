/*
 * Generates Pokémon cards with made-up names, attacks and help texts. `make` picks a creature,
 * trainer or energy card from a weighted list and adds a rarity. Rules are stored twice: in
 * structured fields such as `attacks` or `rules`, and as plain `text`, which the word search
 * reads. Both are built from the same drawn values, so they agree.
 */
import type { Chance } from '../../../core/chance';
import { CREATURES, HAPPENINGS, THINGS, TRAITS } from '../words';
import type { CardDraft, CardGame, MakeCard } from './card-game';

const ENERGIES = [
  'Grass',
  'Fire',
  'Water',
  'Lightning',
  'Psychic',
  'Fighting',
  'Darkness',
  'Metal',
  'Colorless',
] as const;

/**
 * `Basic` is listed twice, so half of the creatures don't evolve from anything.
 */
const STAGES = ['Basic', 'Basic', 'Stage 1', 'Stage 2'] as const;

const ATTACKS = [
  { name: 'Firm Nudge', text: '' },
  { name: 'Tickle', text: 'Your opponent may not speak until their next turn.' },
  { name: 'Loud Yawn', text: 'Flip a coin. If heads, everybody else yawns as well.' },
  { name: 'Borrow an Umbrella', text: 'Put a {W} Energy from your discard pile into your hand.' },
  { name: 'Puddle Jump', text: 'This attack does 10 more damage for each wet shoe.' },
  { name: 'Stare', text: '' },
] as const;

const ABILITIES = [
  { name: 'Early Riser', text: 'Once during your turn, you may look at your top card.' },
  { name: 'Thick Jumper', text: 'This takes 20 less damage from attacks of {W} creatures.' },
  { name: 'Good Neighbour', text: 'Your other creatures retreat for {C} less.' },
] as const;

const HELP = [
  'Draw 3 cards. If you were at the window, draw 4.',
  'Search your deck for something warm, show it, and put it into your hand.',
  'Both players shuffle, and then find out who was supposed to.',
] as const;

/** The second attack costs more energy and does more damage. */
function attacksOf(chance: Chance, energy: string) {
  // The first attack does 10 to 40 damage for one energy, the second 30 to 120 for three. Its
  // extra two are colourless, so only one energy of the creature's own kind is needed.
  return chance.two(ATTACKS).map((attack, index) => ({
    ...attack,
    cost: index === 0 ? [energy] : [energy, 'Colorless', 'Colorless'],
    damage: chance.number(1, 4) * (index === 0 ? 10 : 30),
  }));
}

function creature(chance: Chance): CardDraft {
  const energy = chance.one(ENERGIES);
  const stage = chance.one(STAGES);
  const kind = chance.one(CREATURES);
  // Drawn once and kept, because both `attacks` and `text` need the same names and damage.
  const attacks = attacksOf(chance, energy);
  const ability = chance.one(ABILITIES);
  // A stage 1 or 2 creature evolves from the young form of its own kind. HP runs from 40 to 170 in
  // tens. The ability is drawn in any case but kept only about once in three times. An attack
  // without a text, such as Stare with 20 damage, becomes `Stare 20.`, as the trailing space is
  // trimmed.
  return {
    name: `${chance.one(TRAITS)} ${kind}`,
    type: 'Pokémon',
    colors: [energy],
    stage,
    evolvesFrom: stage === 'Basic' ? undefined : `Young ${kind}`,
    hp: chance.number(4, 17) * 10,
    abilities: chance.onceIn(3) ? [{ type: 'Ability', ...ability }] : [],
    attacks,
    text: attacks.map(({ name, damage, text }) => `${name} ${damage}. ${text}`.trim()).join('\n'),
    weaknesses: [{ type: chance.one(ENERGIES), value: '×2' }],
    resistances: chance.onceIn(3) ? [{ type: chance.one(ENERGIES), value: '-30' }] : [],
    retreat: chance.number(0, 4),
    regulationMark: chance.one(['Q', 'R', 'S']),
  };
}

function trainer(chance: Chance): CardDraft {
  const help = chance.one(HELP);
  // Both possible names are drawn before one is picked, so a trainer is named after a happening or
  // a thing equally often.
  return {
    name: chance.one([chance.one(HAPPENINGS), `${chance.one(TRAITS)} ${chance.one(THINGS)}`]),
    type: 'Trainer',
    subtypes: [chance.one(['Item', 'Supporter', 'Stadium'])],
    rules: [help],
    text: help,
  };
}

/**
 * The same kind appears in the name, the colour and the text.
 */
function energy(chance: Chance): CardDraft {
  const kind = chance.one(ENERGIES);
  const text = `Provides one ${kind} Energy, and a little comfort.`;
  return { name: `Spare ${kind} Energy`, type: 'Energy', colors: [kind], rules: [text], text };
}

/**
 * Of seven places, four are creatures, two trainers and one energy. The functions are hoisted, so
 * the order in the file doesn't matter.
 */
const KINDS = [
  creature,
  creature,
  creature,
  creature,
  trainer,
  trainer,
  energy,
] as const satisfies readonly MakeCard[];

export const POKEMON: CardGame = {
  sets: 16,
  facets: [
    { id: 'colors', label: 'Energy', kind: 'enum' },
    { id: 'type', label: 'Type', kind: 'enum' },
    { id: 'stage', label: 'Stage', kind: 'enum' },
    { id: 'rarity', label: 'Rarity', kind: 'enum' },
    { id: 'hp', label: 'HP', kind: 'range' },
  ],
  // Trainers and energies have no `stage` or `hp`, so choosing either filter leaves only
  // creatures.
  make: (chance) => ({
    ...chance.one(KINDS)(chance),
    rarity: chance.one(['Common', 'Uncommon', 'Rare', 'Double Rare', 'Illustration Rare']),
  }),
};
