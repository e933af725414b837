import {
  anything,
  either,
  flag,
  id,
  list,
  map,
  number,
  openRecord,
  optional,
  type Read,
  text,
  withDefault,
} from '#shared/lib/reading';

/** The hero data in the files of the Dice Throne pack. Unknown fields are kept. */

export const DiceFace = openRecord({ number, symbol: text, icon_path: optional(text) });
export type DiceFace = Read<typeof DiceFace>;

/** How many dice must show the symbol. */
export const DiceNeeded = openRecord({ count: number, symbol: text });
export type DiceNeeded = Read<typeof DiceNeeded>;

export const ActivationRequirement = openRecord({
  name: optional(text),
  /** Which step of the ability this requirement unlocks. */
  tier: optional(number),
  dice: list(DiceNeeded),
  damage: optional(number),
  damageType: optional(text),
  heal: optional(number),
  cpGain: optional(number),
  cardDraw: optional(number),
  effects: optional(list(text)),
});
export type ActivationRequirement = Read<typeof ActivationRequirement>;

export const HeroAbility = openRecord({
  slot: number,
  name: text,
  type: text,
  activationRequirements: list(ActivationRequirement),
  effects: list(text),
  image_path: optional(text),
  analysis: optional(anything),
  upgrade_analysis: optional(anything),
  probability: optional(anything),
  /** Read only by the errata. */
  upgrades: optional(anything),
});
export type HeroAbility = Read<typeof HeroAbility>;

export const HeroUltimate = openRecord({
  name: text,
  /** Some packs describe the activation in words. */
  activation: withDefault(either(list(DiceNeeded), text), () => []),
  damage: optional(number),
  effects: list(text),
  image_path: optional(text),
});
export type HeroUltimate = Read<typeof HeroUltimate>;

export const HeroStatusEffect = openRecord({
  name: text,
  type: text,
  description: text,
  stack_limit: number,
});
export type HeroStatusEffect = Read<typeof HeroStatusEffect>;

/** An entry of `characters.json`. After reading, image paths are relative to the hero's image folder. */
export const HeroRecord = openRecord({
  /** The hero's slug. */
  id,
  name: text,
  /** The key of the set that contains the hero, such as "season-1". */
  set: text,
  archetype: text,
  difficulty: number,
  unreleased: optional(flag),
  startingHealth: number,
  /** `portrait` is only set if the pack contains a portrait; its value doesn't matter. */
  images: optional(openRecord({ portrait: optional(anything) })),
  diceFaces: list(DiceFace),
  extraDice: optional(anything),
  abilities: list(HeroAbility),
  ultimate: HeroUltimate,
  statusEffects: list(HeroStatusEffect),
  companions: list(anything),
  overview: list(text),
  strategy: optional(list(text)),
  /** Opponent name → advice. */
  matchup_overview: optional(map(text)),
});
export type HeroRecord = Read<typeof HeroRecord>;

/** A strategy guide: the entry under the hero's slug in `arkivane.json`. */
export const ArkivaneEntry = openRecord({
  archetype: optional(text),
  overview: optional(list(text)),
  strategy: optional(list(text)),
  counterPlay: optional(list(text)),
  matchups: optional(openRecord({ strong: optional(text), weak: optional(text), general: optional(text) })),
  archetypeMatchups: optional(map(text)),
  abilities: optional(list(openRecord({ name: text, prob: optional(text), description: optional(text) }))),
  uniqueCards: optional(list(anything)),
  /** Each from 0 to 5. */
  ratings: optional(
    openRecord({
      offense: optional(number),
      defense: optional(number),
      control: optional(number),
      economy: optional(number),
      difficulty: optional(number),
    }),
  ),
});
export type ArkivaneEntry = Read<typeof ArkivaneEntry>;
