/*
 * Converts between a stored profile and the plain values of the edit form. `formOf` fills the
 * form, `errorsIn` finds entries that can't be saved, and `changesOf` builds the request. Run
 * `errorsIn` before `changesOf`, since the latter cleans refused entries away without a word.
 */
import { normalizePostalCode } from '#shared/account/postal-code';
import type { ProfilePatch } from '#shared/api/players';
import { type GameType, isGameType } from '#shared/games/game-types';
import { cleanInterests } from '#shared/profile/interests';
import { cleanLocation, cleanTagline } from '#shared/profile/profile-texts';
import { SOCIAL_KINDS, type SocialKind, sanitizeSocials } from '#shared/profile/social-links';
import type { PlayerProfile } from '../../core/profile/player-profile';

/**
 * `hint` goes into the error text, `help` into the placeholder and the line below the field.
 */
const HANDLE = { hint: 'handle only', help: 'handle only — not a URL' };

export const SOCIALS: Readonly<Record<SocialKind, { label: string; hint: string; help: string }>> = {
  discord: { label: 'Discord', ...HANDLE },
  twitch: { label: 'Twitch', ...HANDLE },
  youtube: { label: 'YouTube', ...HANDLE },
  website: { label: 'Website', hint: 'domain only', help: 'domain only — no https://' },
};

/** The values of the form. */
export interface ProfileForm {
  displayName: string;
  tagline: string;
  bio: string;
  location: string;
  postalCode: string;
  links: Readonly<Record<SocialKind, string>>;
  tags: readonly string[];
  /** Null for the most played game. */
  bannerKey: GameType | null;
  shareDecksCollection: boolean;
}

/**
 * Text inputs need strings, so missing texts, links and ZIP code become "". A banner key that
 * isn't a known game becomes null. The ZIP code is a separate argument because it isn't read from
 * the profile.
 */
export function formOf(profile: PlayerProfile, postalCode: string | null): ProfileForm {
  const { displayName, tagline, bio, location, links, tags, bannerKey, shareDecksCollection } = profile;
  const linkOf = (kind: SocialKind) => links[kind] ?? '';
  return {
    displayName,
    tagline: tagline ?? '',
    bio: bio ?? '',
    location: location ?? '',
    postalCode: postalCode ?? '',
    links: {
      discord: linkOf('discord'),
      twitch: linkOf('twitch'),
      youtube: linkOf('youtube'),
      website: linkOf('website'),
    },
    tags,
    bannerKey: isGameType(bannerKey) ? bannerKey : null,
    shareDecksCollection,
  };
}

/** Field → error text. */
export type FormErrors = Partial<Record<SocialKind | 'postalCode', string>>;

/**
 * Returns "" both for an empty and for an invalid code, so an unchecked typing error would look
 * like a removed ZIP code.
 */
const digitsOf = (postalCode: string) => {
  const result = normalizePostalCode(postalCode);
  return (result.ok && result.value) || '';
};

/** The errors of the form. Empty if it can be sent. */
export function errorsIn(form: ProfileForm): FormErrors {
  const postalCode = normalizePostalCode(form.postalCode);
  // Returns at once, so link errors appear only after the ZIP code is in order.
  if (!postalCode.ok) return { postalCode: postalCode.error };

  const links = sanitizeSocials(form.links);
  const refused = SOCIAL_KINDS.filter((kind) => form.links[kind].trim() !== '' && links[kind] === undefined);
  return Object.fromEntries(
    refused.map((kind) => {
      const { label, hint } = SOCIALS[kind];
      return [kind, `${label}: ${hint} — ${form.links[kind].trim()} was not saved.`];
    }),
  );
}

/** Returns the request for a changed form. Private values are only sent if they were changed. */
export function changesOf(form: ProfileForm, before: ProfileForm): ProfilePatch {
  const { tagline, location, links, tags, bannerKey, shareDecksCollection } = form;
  // Compares the normalized codes, not the typed text: going from "12345" to " 12345-6789" sends
  // nothing, and emptying the field sends "". An unchanged value leaves its key out of the request
  // altogether.
  const postalCode = digitsOf(form.postalCode);
  return {
    displayName: form.displayName.trim(),
    tagline: cleanTagline(tagline) ?? '',
    bio: form.bio.trim(),
    location: cleanLocation(location) ?? '',
    links: sanitizeSocials(links),
    tags: cleanInterests(tags),
    bannerKey,
    ...(postalCode !== digitsOf(before.postalCode) && { postalCode }),
    ...(shareDecksCollection !== before.shareDecksCollection && { shareDecksCollection }),
  };
}
