import { isValidTimeZone } from '#shared/times/zones';
import { openState } from './open-state';
import { canonicalShopGame, SHOP_SUBMIT_GAME_OPTIONS } from './shop-games';
import { SHOP_CATEGORY_LABELS, SHOP_REPORT_REASON_LABELS, SHOP_SUBMIT_CATEGORY_OPTIONS } from './shop-labels';
import { assignableShopRoles, canRemoveShopStaff } from './shop-staff';

/** Installed as `QLMR.shops`. */
export const shopsModule = {
  SHOP_CATEGORY_LABELS,
  SHOP_REPORT_REASON_LABELS,
  SHOP_SUBMIT_CATEGORY_OPTIONS,
  SHOP_SUBMIT_GAME_OPTIONS,
  assignableShopRoles,
  canRemoveShopStaff,
  canonicalShopGame,
  isValidTimeZone,
  openState,
};
