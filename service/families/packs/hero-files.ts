/*
 * Builds the two records that a pack holds for each hero, one with dice, abilities and status
 * effects and one with advice on how to play. Nearly everything comes from the kit of the hero's
 * archetype, so heroes of one archetype differ only in what the roster says of them. Both builders
 * are pure: they read the roster entry and the kit and return new objects.
 */
import type { ArkivaneEntry, HeroAbility, HeroRecord } from '#shared/api/hero-files';
import type { RosterHero } from '#shared/codex/roster';
import { ARCHETYPE_KITS, type ArchetypeKit, type KitAbility } from './archetype-kits';

/** Which of the kit's symbols the die shows from 1 to 6. */
const FACES = [0, 0, 0, 1, 1, 2] as const;

export function heroRecord({ slug, name, set, archetype, difficulty }: RosterHero): HeroRecord {
  const kit = ARCHETYPE_KITS[archetype];
  // The faces follow from FACES: 1 to 3 show the kit's first symbol, 4 and 5 the second, 6 the
  // third, and the ultimate takes five of that third one. In the set, each run of other characters
  // becomes one hyphen, so 'Set A & B' turns into 'set-a-b'. The portrait path has to equal the
  // file name under which the pack stores the picture.
  return {
    id: slug,
    name,
    set: set.toLowerCase().replace(/[^a-z0-9]+/g, '-'),
    archetype,
    difficulty,
    startingHealth: 50,
    images: { portrait: `images/${slug}/portrait.jpg` },
    diceFaces: FACES.map((symbol, index) => ({ number: index + 1, symbol: kit.symbols[symbol] })),
    abilities: kit.abilities.map((ability, index) => heroAbility(ability, index + 1, kit)),
    ultimate: {
      name: kit.ultimate.name,
      activation: Array.from({ length: 5 }, () => kit.symbols[2]),
      damage: kit.ultimate.damage,
      effects: effectsOf(kit.ultimate, kit),
    },
    statusEffects: [kit.status],
    companions: [],
    overview: [kit.overview],
  };
}

function heroAbility(ability: KitAbility, slot: number, kit: ArchetypeKit): HeroAbility {
  const { name, type, dice, damage, heal, cpGain, cardDraw } = ability;
  // The dice of an ability are counts in the order of the kit's symbols. For [3, 0, 1] the filter
  // below keeps three of the first and one of the third; a missing count is taken as 0.
  const needed = kit.symbols.map((symbol, index) => ({ symbol, count: dice[index] ?? 0 }));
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
 * Serves normal abilities and the ultimate alike, as both are written in the same form.
 */
function effectsOf(
  { type, damage, heal, cpGain, cardDraw, hasStatus }: KitAbility,
  { status }: ArchetypeKit,
) {
  // A positive status goes to the hero who uses the ability, any other to the opponent.
  const statusVerb = status.type === 'positive' ? 'Gain' : 'Inflict';
  // Each part is a text or something falsy, and the filter keeps the texts. An undefendable
  // ability with damage 5, heal 0 and no more gives just 'Deal 5 undefendable dmg', since the 0 is
  // dropped and not printed.
  return [
    damage && `Deal ${damage} ${type === 'undefendable' ? 'undefendable ' : ''}dmg`,
    heal && `Heal ${heal}`,
    cpGain && `Gain ${cpGain} CP`,
    cardDraw && `Draw ${cardDraw}`,
    hasStatus && `${statusVerb} ${status.name}`,
  ].filter((effect) => typeof effect === 'string');
}

export function arkivaneEntry({ name, archetype, difficulty }: RosterHero): ArkivaneEntry {
  const { overview, strategy, counterPlay, strongAgainst, weakAgainst, ratings } = ARCHETYPE_KITS[archetype];
  const strong = `${name} has the better cards against ${strongAgainst} heroes.`;
  const weak = `${name} has a hard time against ${weakAgainst} heroes.`;
  // The two sentences appear once by outcome and once under the archetype they speak of.
  // Difficulty is capped for the ratings, so a 6 becomes 5, while heroRecord keeps the roster's
  // own number.
  return {
    archetype,
    overview: [overview],
    strategy: [strategy],
    counterPlay: [counterPlay],
    matchups: { strong, weak },
    archetypeMatchups: { [strongAgainst]: strong, [weakAgainst]: weak },
    ratings: { ...ratings, difficulty: Math.min(difficulty, 5) },
  };
}
