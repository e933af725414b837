/*
 * Holds the game content that heroes are built from: one kit of dice symbols, abilities, a status
 * effect, advice and ratings for each archetype. heroRecord and arkivaneEntry look a kit up by a
 * hero's archetype and turn it into two shapes, the first with the full ability data, the second
 * with odds, tips and advice. Heroes of the same archetype therefore share one kit, and a change
 * to it reaches all of them. The figures are plain data that nothing here computes or checks, so
 * related values such as dice and odds have to be kept in step by hand.
 */
import type { ArkivaneEntry, HeroStatusEffect } from '#shared/api/hero-files';
import type { HeroArchetype } from '#shared/codex/hero-traits';

/**
 * The odds in the kits follow from five dice and three rolls. A die shows the first symbol with a
 * chance of 1/2, so it misses three times with 1/8 and ends up right with 7/8; at least three such
 * dice out of five make 98.4%. For two of the second symbol the chance per die is 1 − (2/3)³ =
 * 19/27, which makes 97.1%. When the dice of an ability change, its odds have to be worked out
 * again.
 */
export interface KitAbility {
  name: string;
  /**
   * Only 'undefendable' changes what is derived from an ability: it sets the damage type in the
   * hero record and adds a word to the damage text. The other values are passed on as they are.
   */
  type: 'offensive' | 'defensive' | 'undefendable' | 'utility' | 'heal';
  /** How many dice it needs of each of the kit's three symbols. */
  dice: readonly [number, number, number];
  /**
   * Leave it out when the ability does no damage. A 0 would produce no effect text either, but it
   * would still be written to the hero record as a number.
   */
  damage?: number;
  /**
   * Can stand beside damage, whatever the type is: 'Wall with Opinions' is offensive, deals 6 and
   * heals 1, and so gets two effect texts.
   */
  heal?: number;
  /**
   * Combat points for the player who uses the ability; 2 becomes the text "Gain 2 CP".
   */
  cpGain?: number;
  cardDraw?: number;
  /** True if the ability inflicts the kit's status effect. */
  hasStatus?: boolean;
  /** The chance to roll the required dice when the player keeps every die that helps. */
  odds?: string;
  /**
   * Reaches players only through arkivaneEntry, which skips abilities without odds. A tip on such
   * an ability would never be seen, which is why the defensive ones have neither.
   */
  tip?: string;
}

/**
 * The symbols, the dice of each ability and FACES in hero-files share one index from 0 to 2. In
 * the 'All-In' kit, dice of [3, 2, 0] therefore mean three blades and two boots. Whoever reorders
 * one of these has to reorder the others, or abilities ask for the wrong symbols.
 */
export interface ArchetypeKit {
  /** The symbols on the dice: the first on the faces 1 to 3, the second on 4 and 5, the third on 6. */
  symbols: readonly [string, string, string];
  /**
   * The order matters: heroRecord numbers the slots from it, starting at 1. Moving an ability or
   * putting one in front changes the slot of those that follow.
   */
  abilities: readonly KitAbility[];
  /**
   * Every kit asks for [0, 0, 5] here, but heroRecord doesn't read these dice: it writes five of
   * the third symbol itself. A kit with a different ultimate needs a change in both places. The
   * ultimate is not part of abilities, so it gets no slot and doesn't show up among the odds.
   */
  ultimate: KitAbility;
  /**
   * Its type picks the verb for each ability with hasStatus: 'positive' gives "Gain Rage",
   * 'negative' gives "Inflict Smoulder". The name is put into that text unchanged.
   */
  status: HeroStatusEffect;
  /**
   * Used twice: as the whole overview of the Arkivane entry, and as the first of two paragraphs in
   * the hero record, where a sentence about the hero itself follows.
   */
  overview: string;
  strategy: string;
  counterPlay: string;
  /**
   * Has to differ from weakAgainst, because arkivaneEntry uses both as keys of one object and the
   * weak side would overwrite the strong one. The two need not be mutual: 'Buh Bye' is strong
   * against 'All-In', while 'All-In' names 'Iron Dial' as its weakness.
   */
  strongAgainst: HeroArchetype;
  weakAgainst: HeroArchetype;
  /**
   * The difficulty is left out on purpose of these numbers: it belongs to the hero and not to the
   * archetype, and arkivaneEntry adds it.
   */
  ratings: NonNullable<ArkivaneEntry['ratings']>;
}

/**
 * All heroes of an archetype share one invented set of abilities: enough to play with, without copying published texts.
 */
export const ARCHETYPE_KITS: Readonly<Record<HeroArchetype, ArchetypeKit>> = {
  'All-In': {
    symbols: ['blade', 'boot', 'roar'],
    abilities: [
      {
        name: 'Kick the Door',
        type: 'offensive',
        dice: [3, 0, 0],
        damage: 4,
        odds: '98.4%',
        tip: 'Your everyday hit. Use it whenever the better ones don’t come.',
      },
      {
        name: 'No Plan B',
        type: 'offensive',
        dice: [3, 2, 0],
        damage: 8,
        odds: '63%',
        tip: 'Go for it from the first roll. Half of it is worth nothing.',
      },
      {
        name: 'Straight Through',
        type: 'undefendable',
        dice: [0, 0, 3],
        damage: 5,
        odds: '35.5%',
        tip: 'Keep it for an opponent who has saved up their defence.',
      },
      { name: 'Grit Your Teeth', type: 'defensive', dice: [1, 0, 0], damage: 1 },
    ],
    ultimate: { name: 'Everything at Once', type: 'offensive', dice: [0, 0, 5], damage: 15 },
    status: { name: 'Rage', type: 'positive', description: 'Spend it to add 2 damage.', stack_limit: 2 },
    overview: 'Hits early, hits hard, and asks questions when the other side is down.',
    strategy: 'Trade health for damage while you are ahead, and keep a card for the last blow.',
    counterPlay: 'Save your best defence for the big swing: there is little behind it.',
    strongAgainst: 'Slow Burn',
    weakAgainst: 'Iron Dial',
    ratings: { offense: 5, defense: 1, control: 2, economy: 2 },
  },
  'Slow Burn': {
    symbols: ['ember', 'coil', 'hourglass'],
    abilities: [
      {
        name: 'Small Spark',
        type: 'offensive',
        dice: [3, 0, 0],
        damage: 3,
        hasStatus: true,
        odds: '98.4%',
        tip: 'Small now, painful later: start every match with it.',
      },
      {
        name: 'Patient Work',
        type: 'utility',
        dice: [0, 2, 0],
        cpGain: 2,
        cardDraw: 1,
        odds: '97.1%',
        tip: 'A quiet turn that pays for two loud ones.',
      },
      {
        name: 'Told You So',
        type: 'offensive',
        dice: [2, 2, 0],
        damage: 6,
        hasStatus: true,
        odds: '86.7%',
        tip: 'At its best once the first sparks have caught.',
      },
      { name: 'Sidestep', type: 'defensive', dice: [0, 1, 0], damage: 1 },
    ],
    ultimate: { name: 'The Long Game', type: 'offensive', dice: [0, 0, 5], damage: 10, hasStatus: true },
    status: { name: 'Smoulder', type: 'negative', description: 'Take 1 damage each turn.', stack_limit: 5 },
    overview: 'Every turn leaves something behind that hurts again in the next.',
    strategy: 'Spread your effects early and live long enough to see them work.',
    counterPlay: 'Hurry. Remove effects when you can and never let the match drag on.',
    strongAgainst: 'Iron Dial',
    weakAgainst: 'All-In',
    ratings: { offense: 3, defense: 3, control: 3, economy: 4 },
  },
  'Full Board': {
    symbols: ['cog', 'seed', 'star'],
    abilities: [
      {
        name: 'Helping Hands',
        type: 'offensive',
        dice: [3, 0, 0],
        damage: 4,
        odds: '98.4%',
        tip: 'Comes by itself while you wait for something better.',
      },
      {
        name: 'One More Piece',
        type: 'utility',
        dice: [1, 1, 1],
        cpGain: 1,
        hasStatus: true,
        odds: '85.7%',
        tip: 'The sooner the better. In the last turns it is too late.',
      },
      {
        name: 'All Together',
        type: 'offensive',
        dice: [2, 1, 1],
        damage: 7,
        odds: '77.7%',
        tip: 'Needs a bit of everything, so never keep three of a kind.',
      },
      { name: 'Stand in Line', type: 'defensive', dice: [1, 0, 0], heal: 1 },
    ],
    ultimate: { name: 'Full House', type: 'offensive', dice: [0, 0, 5], damage: 12, heal: 3 },
    status: {
      name: 'Helper',
      type: 'positive',
      description: 'Spend it to change a die by 1.',
      stack_limit: 3,
    },
    overview: 'Builds a crowd of helpers, tokens and half-finished plans, and then uses them all.',
    strategy: 'Set up while it is quiet. A full board pays back every point that went into it.',
    counterPlay: 'Strike before the board is full, and take the helpers away first.',
    strongAgainst: 'Buh Bye',
    weakAgainst: 'Slow Burn',
    ratings: { offense: 3, defense: 3, control: 4, economy: 4 },
  },
  'Buh Bye': {
    symbols: ['feather', 'mirror', 'key'],
    abilities: [
      {
        name: 'Not There Any More',
        type: 'offensive',
        dice: [3, 0, 0],
        damage: 4,
        odds: '98.4%',
        tip: 'Good enough, and never a surprise.',
      },
      {
        name: 'Mind If I Take This',
        type: 'utility',
        dice: [0, 2, 0],
        cpGain: 1,
        hasStatus: true,
        odds: '97.1%',
        tip: 'Take what they have been saving, not what they have most of.',
      },
      {
        name: 'Door in the Floor',
        type: 'undefendable',
        dice: [1, 2, 0],
        damage: 4,
        hasStatus: true,
        odds: '94%',
        tip: 'Nobody defends against a floor.',
      },
      { name: 'Wrong Target', type: 'defensive', dice: [0, 1, 0], damage: 2 },
    ],
    ultimate: { name: 'Gone for Good', type: 'offensive', dice: [0, 0, 5], damage: 11, hasStatus: true },
    status: {
      name: 'Confused',
      type: 'negative',
      description: 'Roll once less this turn.',
      stack_limit: 1,
    },
    overview: 'Takes away what the other side was counting on, and is gone before the answer comes.',
    strategy: 'Watch what your opponent waits for and spend your tricks on exactly that.',
    counterPlay: 'Keep two plans open, so that losing one of them costs little.',
    strongAgainst: 'All-In',
    weakAgainst: 'Full Board',
    ratings: { offense: 3, defense: 3, control: 5, economy: 3 },
  },
  'Iron Dial': {
    symbols: ['shield', 'anvil', 'heart'],
    abilities: [
      {
        name: 'Firm Handshake',
        type: 'offensive',
        dice: [3, 0, 0],
        damage: 4,
        odds: '98.4%',
        tip: 'Reliable, polite and a little painful.',
      },
      {
        name: 'Deep Breath',
        type: 'heal',
        dice: [0, 0, 2],
        heal: 3,
        hasStatus: true,
        odds: '69.9%',
        tip: 'Heal while you are well: nobody lets you later.',
      },
      {
        name: 'Wall with Opinions',
        type: 'offensive',
        dice: [2, 2, 0],
        damage: 6,
        heal: 1,
        odds: '86.7%',
        tip: 'Hits back and patches you up, which is all you want.',
      },
      { name: 'Is That All?', type: 'defensive', dice: [1, 0, 0], damage: 1, heal: 1 },
    ],
    ultimate: { name: 'Still Standing', type: 'offensive', dice: [0, 0, 5], damage: 9, heal: 5 },
    status: { name: 'Guard', type: 'positive', description: 'Prevents 1 damage.', stack_limit: 3 },
    overview: 'Hard to move, hard to hurt, and in no hurry at all.',
    strategy: 'Heal early rather than late and let the other side run out of ideas.',
    counterPlay: 'Undefendable damage and lasting effects get past the armour.',
    strongAgainst: 'All-In',
    weakAgainst: 'Slow Burn',
    ratings: { offense: 2, defense: 5, control: 2, economy: 3 },
  },
};
