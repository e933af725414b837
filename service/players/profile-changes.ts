/*
 * Turns the loosely typed fields of a request body into checked values and writes them to a player
 * and their account. Two tables hold one reader per field, one table for the player record and one
 * for the account. A reader returns a value of the right type or throws a refusal. Both tables are
 * read to the end before anything is written, so the order of steps in `changeProfile` matters.
 */
import { normalizeTheme } from '#shared/account/look';
import { normalizePostalCode } from '#shared/account/postal-code';
import { isAccountIntent } from '#shared/account/signup-choices';
import type { PlayerEdits, ProfilePatch } from '#shared/api/players';
import { isGameType } from '#shared/games/game-types';
import { hasOwnKey, isOneOf, isRecord, type UnknownRecord } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import { HEAL_COLORS, PORTRAIT_BORDERS } from '#shared/profile/cosmetics';
import { cleanInterests } from '#shared/profile/interests';
import { BIO_MAX, cleanLocation, cleanTagline, DISPLAY_NAME_MAX } from '#shared/profile/profile-texts';
import { sanitizeSocials } from '#shared/profile/social-links';
import type { Account } from '../accounts/account';
import { Refusal } from '../core/refusal';
import { refuseErasedName } from './erased-players';

type PublicFields = Required<Pick<ProfilePatch, keyof PlayerEdits>>;
type PrivateFields = Pick<Account, 'postalCode' | 'themePreference' | 'accountIntent' | 'preferredGames'>;

/** For each field a function that reads and checks its new value. Unknown choices are read as none. */
type Readers<T> = { [F in keyof T]: (value: unknown) => T[F] };

/**
 * The length is measured after trimming, so blanks around the text don't count towards the limit.
 * It is in UTF-16 units, so an emoji can count as two or more.
 */
function readText(value: unknown, max: number): string {
  const text = textOf(value).trim();
  if (text.length > max) throw new Refusal(400, `Use at most ${max} characters.`);
  return text;
}

export function readDisplayName(value: unknown): string {
  const name = readText(value, DISPLAY_NAME_MAX);
  // A name of blanks is trimmed to an empty text and refused here, before it is compared with the
  // names of erased players.
  if (!name) throw new Refusal(400, 'Display name is required.');
  refuseErasedName(name);
  return name;
}

const PUBLIC_READERS: Readers<PublicFields> = {
  displayName: readDisplayName,
  // A bio that is empty after trimming is stored as null, so clearing the field removes the bio.
  bio: (value) => readText(value, BIO_MAX) || null,
  tagline: cleanTagline,
  location: cleanLocation,
  links: sanitizeSocials,
  tags: cleanInterests,
  bannerKey: (value) => (isGameType(value) ? value : null),
  // Anything but a real `true` turns sharing off, even the text 'true' or the number 1.
  shareDecksCollection: (value) => value === true,
  // An unknown choice is left out instead of being set to null, because spreading `false` adds no
  // key. The merge in `changeProfile` then keeps the earlier choice. A value that is no record
  // gives an empty object.
  cosmetics(value) {
    const { activePortraitBorder, activeHealColor } = isRecord(value) ? value : {};
    return {
      ...(isOneOf(PORTRAIT_BORDERS, activePortraitBorder) && { activePortraitBorder }),
      ...(hasOwnKey(HEAL_COLORS, activeHealColor) && { activeHealColor }),
    };
  },
};

const PRIVATE_READERS: Readers<PrivateFields> = {
  postalCode(value) {
    const postalCode = normalizePostalCode(value);
    if (!postalCode.ok) throw new Refusal(400, postalCode.error);
    return postalCode.value;
  },
  themePreference: normalizeTheme,
  accountIntent: (value) => (isAccountIntent(value) ? value : null),
  // Unknown games are dropped and the rest keep their order. A value that is no list clears the
  // preference.
  preferredGames: (value) => (Array.isArray(value) ? value.filter(isGameType) : []),
};

function readFields<T>(readers: Readers<T>, body: UnknownRecord): Partial<T> {
  const changes: Partial<T> = {};
  // The loop goes over the table and not over the body, so a field without a reader, such as
  // `role` or `eloRating`, never gets into the changes.
  for (const field in readers) {
    // A missing field gets no key, and so the later assignment leaves the old value alone. A field
    // sent as null is present and goes to its reader.
    if (Object.hasOwn(body, field)) changes[field] = readers[field](body[field]);
  }
  return changes;
}

/** Applies the fields in the body. If one of them is refused, nothing changes. */
export function changeProfile(account: Account, body: UnknownRecord): void {
  const changes = readFields(PUBLIC_READERS, body);
  const privateChanges = readFields(PRIVATE_READERS, body);
  // `Object.assign` replaces nested objects whole, so cosmetics are merged first. If just the
  // border 'pulse-red' is sent, a heal color of 'blue' stays.
  const cosmetics = { ...account.player.cosmetics, ...changes.cosmetics };
  Object.assign(account.player, changes, { cosmetics });
  Object.assign(account, privateChanges);
}
