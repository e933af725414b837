import { DISPLAY_LAYOUTS } from '#shared/displays/draw/display-layouts';
import { SCREEN_BLOCK_KEYS, SCREEN_THEMES } from '#shared/displays/screen-choices';
import { esc } from '#shared/lib/markup';
import { safeImageUrl, safeMediaUrl } from './asset-urls';
import { displayThumb } from './display-thumb';
import { icon } from './icons';
import { link, safeHref } from './links';
import * as pieces from './pieces';
import { can, canAny } from './rights';
import { setupItems } from './setup-items';
import * as texts from './texts';

/** All of the kit, for pages that come from elsewhere; our own import what they need from its file. */
export const storeHubKit = {
  ...pieces,
  ...texts,
  BLOCK_KEYS: SCREEN_BLOCK_KEYS,
  LAYOUTS: DISPLAY_LAYOUTS,
  THEMES: SCREEN_THEMES,
  attr: esc,
  can,
  canAny,
  displayThumb,
  esc,
  icon,
  link,
  safeHref,
  safeImageUrl,
  safeMediaUrl,
  setupItems,
};
export type StoreHubKit = typeof storeHubKit;
