/** What the Dice Throne pack says of its heroes, in files at its root. */

export interface DiceFace {
  number: number;
  symbol: string;
  icon_path?: string;
}

export interface ActivationRequirement {
  name?: string;
  /** Which of the ability's steps it opens. */
  tier?: number;
  dice: { count: number; symbol: string }[];
  damage?: number;
  damageType?: string;
  heal?: number;
  cpGain?: number;
  cardDraw?: number;
  effects?: string[];
}

export interface HeroAbility {
  slot: number;
  name: string;
  type: string;
  activationRequirements: ActivationRequirement[];
  effects: string[];
  image_path?: string;
}

export interface HeroUltimate {
  name: string;
  /** The faces that it takes. */
  activation: string[];
  damage?: number;
  effects: string[];
  image_path?: string;
}

export interface HeroStatusEffect {
  name: string;
  type: string;
  description: string;
  stack_limit: number;
}

/** An entry of `characters.json`. Picture paths are relative to the hero's own pictures once it has been read. */
export interface HeroRecord {
  /** The hero's slug. */
  id: string;
  name: string;
  /** The key of the set that the hero comes in, as in "season-1". */
  set: string;
  archetype: string;
  difficulty: number;
  unreleased?: boolean;
  startingHealth: number;
  /** `portrait` only when the pack holds one. */
  images?: { portrait?: string };
  diceFaces: DiceFace[];
  abilities: HeroAbility[];
  ultimate: HeroUltimate;
  statusEffects: HeroStatusEffect[];
  companions: unknown[];
  overview: string[];
  strategy?: string[];
  /** Advice by the opponent's name. */
  matchup_overview?: Record<string, string>;
}

/** How to play a hero: the entry under the hero's slug in `arkivane.json`. */
export interface ArkivaneEntry {
  archetype?: string;
  overview?: string[];
  strategy?: string[];
  counterPlay?: string[];
  matchups?: { strong?: string; weak?: string; general?: string };
  archetypeMatchups?: Record<string, string>;
  abilities?: { name: string; prob?: string; description?: string }[];
  uniqueCards?: unknown[];
  /** Each from 0 to 5. */
  ratings?: Partial<Record<'offense' | 'defense' | 'control' | 'economy' | 'difficulty', number>>;
}
