import { library } from '#modules/kit/frame/libraries';
import { MAX_AD_SLIDES } from '#shared/displays/model/ad-rotation';
import { MAX_PASS_DAYS, MAX_PASSES_PER_SCREEN } from '#shared/displays/pass-limits';
import { SCREEN_ALLOWANCE_BASE, SCREEN_MESSAGE_MAX } from '#shared/displays/screen-limits';
import { finiteOrNull } from '#shared/lib/numbers';

/** The defaults, used unless the host sets other limits. */
const LIMITS = {
  SCREEN_ALLOWANCE_BASE,
  /** The maximum for any shop. */
  SCREEN_ALLOWANCE_MAX: 8,
  SCREEN_MESSAGE_MAX,
  MAX_PASSES_PER_SCREEN,
  MAX_PASS_DAYS,
  MAX_AD_SLIDES,
};

export function screenLimit(name: keyof typeof LIMITS): number {
  return finiteOrNull(library('screens')[name]) ?? LIMITS[name];
}
