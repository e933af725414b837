import { validateBirthDate } from './birth-date';
import { DELETED_PLAYER_NAME, displayPlayerName, isDeletedPlayerName } from './deleted-players';
import {
  maskEmail,
  RESEND_COOLDOWN_SECONDS,
  VERIFY_BANNER_ACTION,
  VERIFY_BANNER_TEXT,
} from './email-verification';
import { LOOK_HELP, LOOK_LABEL, LOOK_OPTIONS, normalizeLook } from './look';
import { normalizePostalCode, POSTAL_CODE_HELP } from './postal-code';
import {
  ACCOUNT_INTENTS,
  isAccountIntent,
  SHOP_OWNER_PICK,
  SHOP_OWNER_TILE_SUB,
  SHOP_OWNER_TILE_TITLE,
  toggleGamePick,
} from './signup-choices';
import {
  PASSWORD_HELP,
  PASSWORD_MAX,
  PASSWORD_MIN,
  USERNAME_HELP,
  USERNAME_RE,
  validateEmail,
  validatePassword,
  validatePasswordConfirm,
  validateSignup,
  validateUsername,
} from './signup-fields';

/** Installed as `QLMR.signupCore`, for the sign-up page module. */
export const signupCoreModule = {
  ACCOUNT_INTENTS,
  LOOK_HELP,
  LOOK_LABEL,
  LOOK_OPTIONS,
  PASSWORD_HELP,
  PASSWORD_MAX,
  PASSWORD_MIN,
  POSTAL_CODE_HELP,
  RESEND_COOLDOWN_SECONDS,
  SHOP_OWNER_PICK,
  SHOP_OWNER_TILE_SUB,
  SHOP_OWNER_TILE_TITLE,
  USERNAME_HELP,
  USERNAME_RE,
  VERIFY_BANNER_ACTION,
  VERIFY_BANNER_TEXT,
  isAccountIntent,
  maskEmail,
  normalizeLook,
  toggleGamePick,
  validateBirthDate,
  validateEmail,
  validatePassword,
  validatePasswordConfirm,
  validateSignup,
  validateUsername,
};

/** Installed as `QLMR.postalCode`. */
export const postalCodeModule = { normalizePostalCode };

/** Installed as `QLMR.deleteAccountCore`. */
export const deleteAccountCoreModule = { DELETED_PLAYER_NAME, displayPlayerName, isDeletedPlayerName };
