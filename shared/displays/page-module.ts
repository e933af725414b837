import { DEFAULT_SHOP_TIMEZONE } from '#shared/times/zones';
import * as pairCodes from './pair-code';
import { isValidScheduleSlot } from './schedule-slot';
import * as choices from './screen-choices';
import { findScreenLayout, SCREEN_LAYOUTS } from './screen-layouts';
import * as limits from './screen-limits';
import { resolveScreenView } from './screen-view';

// These constants aren't part of the published module.
const { SCREEN_BLOCK_ENTRIES_MAX: _, ...published } = choices;
const { SCREEN_MESSAGE_MAX: __, ...publishedLimits } = limits;

/** Constants and functions for pages about in-store screens. Installed as `screens` on the `QLMR` namespace. */
export const screensModule = {
  ...published,
  ...publishedLimits,
  ...pairCodes,
  DEFAULT_SHOP_TIMEZONE,
  SCREEN_LAYOUTS,
  findScreenLayout,
  isValidScheduleSlot,
  resolveScreenView,
};
