import { DICE_THRONE_RULES } from './dice-throne';
import { LORCANA_RULES } from './lorcana';
import { MAGIC_RULES } from './magic';

/** By game type. */
export const RULEBOOKS = {
  DICE_THRONE: DICE_THRONE_RULES,
  MTG: MAGIC_RULES,
  LORCANA: LORCANA_RULES,
} as const;
