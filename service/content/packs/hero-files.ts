/*
 * Turns a hero of the roster and the kit of its archetype into the two kinds of data that the pack
 * carries. heroRecord describes the hero for play, with dice, abilities and health, and relies on
 * heroAbility and effectsOf for the details. arkivaneEntry gives advice, odds and ratings from the
 * same kit. The functions keep no state and don't change the shared kits, so heroes can be
 * converted in any order.
 */
import type { ArkivaneEntry, HeroAbility, HeroRecord } from '#shared/api/hero-files';
import type { HERO_ROSTER, HeroSlug } from '#shared/codex/roster';
import { ARCHETYPE_KITS, type ArchetypeKit, type KitAbility } from './archetype-kits';

type PackedHero = (typeof HERO_ROSTER)[number];

/** This hero has no abilities in the pack, as is the case for newly released ones. */
const UNWRITTEN: HeroSlug = 'sun-elf';

/** Advice for particular match-ups: hero → the opponent's name → advice. */
const MATCHUP_ADVICE: Partial<Record<HeroSlug, HeroRecord['matchup_overview']>> = {
  barbarian: { 'Moon Elf': 'You hit harder than the Moon Elf can dodge, but not for long. Keep pushing.' },
  'moon-elf': { Barbarian: 'Two missed blows and the Barbarian is out of ideas. Make them miss.' },
  ninja: { Pyromancer: 'Fire is loud. Strike while the Pyromancer is busy feeding it.' },
  pyromancer: { Ninja: 'Poison is slow and you aren’t. Burn through before it counts.' },
  thor: { Loki: 'Whatever Loki offers you, don’t take it.' },
  loki: { Thor: 'Thor has one plan. Steal the dice that it needs.' },
};

/** The index of the symbol on each face of the die, from 1 to 6. */
const FACES = [0, 0, 0, 1, 1, 2] as const;

/**
 * The set name becomes an id in lower case in which each run of other characters turns into one
 * hyphen: "Season One" gives "season-one". The portrait path has to match the path under which
 * published-packs stores the picture.
 */
export function heroRecord({ slug, name, set, archetype, difficulty }: PackedHero): HeroRecord {
  const kit = ARCHETYPE_KITS[archetype];
  const isWritten = slug !== UNWRITTEN;
  // Each face takes its symbol through FACES: face 4 has index 3, FACES[3] is 1, and for 'Slow
  // Burn' that is the coil. The overview promises one evening up to a difficulty of 3 and a few
  // evenings from 4 on.
  return {
    id: slug,
    name,
    set: set.toLowerCase().replace(/[^a-z0-9]+/g, '-'),
    archetype,
    difficulty,
    startingHealth: archetype === 'Iron Dial' ? 55 : 50,
    images: { portrait: `images/${slug}/portrait.jpg` },
    diceFaces: FACES.map((symbol, index) => ({ number: index + 1, symbol: kit.symbols[symbol] })),
    abilities: isWritten ? kit.abilities.map((ability, index) => heroAbility(ability, index + 1, kit)) : [],
    ultimate: {
      name: isWritten ? kit.ultimate.name : '',
      activation: [{ count: 5, symbol: kit.symbols[2] }],
      damage: kit.ultimate.damage,
      effects: effectsOf(kit.ultimate, kit),
    },
    statusEffects: isWritten ? [kit.status] : [],
    companions: [],
    overview: [
      kit.overview,
      `${name} is at home in ${set} and takes ${difficulty > 3 ? 'a few evenings' : 'one evening'} to learn.`,
    ],
    matchup_overview: MATCHUP_ADVICE[slug],
  };
}

function heroAbility(ability: KitAbility, slot: number, kit: ArchetypeKit): HeroAbility {
  const { name, type, dice, damage, heal, cpGain, cardDraw } = ability;
  // Pairs symbols and counts by their index. 'Door in the Floor' with [1, 2, 0] gives one feather,
  // two mirrors and no key; the key is then filtered out, so that the requirements list only dice
  // that are needed.
  const needed = kit.symbols.map((symbol, index) => ({ symbol, count: dice[index] ?? 0 }));
  // Values that the ability doesn't have stay undefined here and disappear when the pack is
  // written as JSON.
  return {
    slot,
    name,
    type,
    activationRequirements: [
      {
        dice: needed.filter(({ count }) => count > 0),
        damage,
        damageType: type === 'undefendable' ? 'undefendable' : 'normal',
        heal,
        cpGain,
        cardDraw,
      },
    ],
    effects: effectsOf(ability, kit),
  };
}

/**
 * Builds the texts in a fixed order: damage, healing, combat points, cards, status. A missing
 * value or a 0 makes its && expression yield something other than a string, and the filter at the
 * end drops it. 'Deep Breath' gives "Heal 3" and "Gain Guard".
 */
function effectsOf(
  { type, damage, heal, cpGain, cardDraw, hasStatus }: KitAbility,
  { status }: ArchetypeKit,
) {
  const statusVerb = status.type === 'positive' ? 'Gain' : 'Inflict';
  return [
    damage && `Deal ${damage} ${type === 'undefendable' ? 'undefendable ' : ''}dmg`,
    heal && `Heal ${heal}`,
    cpGain && `Gain ${cpGain} CP`,
    cardDraw && `Draw ${cardDraw}`,
    hasStatus && `${statusVerb} ${status.name}`,
  ].filter((effect) => typeof effect === 'string');
}

/**
 * Abilities without odds are left out, so the four of a kit become three. The difficulty is set
 * after the kit's ratings are spread and is capped at 5, the top of the scale used there.
 */
export function arkivaneEntry({ name, archetype, difficulty }: PackedHero): ArkivaneEntry {
  const kit = ARCHETYPE_KITS[archetype];
  const { overview, strategy, counterPlay, strongAgainst, weakAgainst, ratings } = kit;
  // Both sentences are used twice, once under matchups and once under the name of the opposing
  // archetype, so the two places can't differ.
  const strong = `${name} has the better cards against ${strongAgainst} heroes.`;
  const weak = `${name} has a hard time against ${weakAgainst} heroes.`;
  return {
    archetype,
    overview: [overview],
    strategy: [strategy],
    counterPlay: [counterPlay],
    matchups: { strong, weak },
    archetypeMatchups: { [strongAgainst]: strong, [weakAgainst]: weak },
    abilities: kit.abilities
      .filter(({ odds }) => odds)
      .map(({ name, odds, tip }) => ({ name, prob: odds, description: tip })),
    ratings: { ...ratings, difficulty: Math.min(difficulty, 5) },
  };
}
