import { DEFAULT_SHOP_TIMEZONE } from '#shared/times/zones';
import * as pairCodes from './pair-code';
import { isValidScheduleSlot, slotMinutesSinceStart } from './schedule-slot';
import * as choices from './screen-choices';
import { findScreenLayout, SCREEN_LAYOUTS } from './screen-layouts';
import * as limits from './screen-limits';
import { resolveScreenView } from './screen-view';

/** What the pages about in-store screens find on the `QLMR` namespace, as `screens`. */
export const screensModule = {
  ...choices,
  ...limits,
  ...pairCodes,
  DEFAULT_SHOP_TIMEZONE,
  SCREEN_LAYOUTS,
  findScreenLayout,
  isValidScheduleSlot,
  resolveScreenView,
  slotMinutesSinceStart,
};
