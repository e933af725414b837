import { isValidTimeZone } from '#shared/times/zones';
import { fallbackGradient } from './fallback-gradient';
import { closingSoon, openState } from './open-state';
import { canonicalShopGame, SHOP_SUBMIT_GAME_OPTIONS } from './shop-games';
import {
  SHOP_CATEGORY_LABELS,
  SHOP_CLAIM_REASONS,
  SHOP_REPORT_REASON_LABELS,
  SHOP_SUBMIT_CATEGORY_OPTIONS,
  shopStatusNotice,
} from './shop-labels';
import { assignableShopRoles, canRemoveShopStaff } from './shop-staff';

/** What the pages of shops find on the `QLMR` namespace, as `shops`. */
export const shopsModule = {
  SHOP_CATEGORY_LABELS,
  SHOP_CLAIM_REASONS,
  SHOP_REPORT_REASON_LABELS,
  /** By this name the public page of a shop looks for them. */
  SHOP_REPORT_REASONS: SHOP_CLAIM_REASONS,
  SHOP_SUBMIT_CATEGORY_OPTIONS,
  SHOP_SUBMIT_GAME_OPTIONS,
  assignableShopRoles,
  canRemoveShopStaff,
  canonicalShopGame,
  closingSoon,
  fallbackGradient,
  isValidTimeZone,
  openState,
  shopStatusNotice,
};
