import { normalizePostalCode } from '#shared/account/postal-code';
import type { ProfilePatch } from '#shared/api/players';
import type { GameType } from '#shared/games/game-types';
import { isGameType } from '#shared/games/game-types';
import { cleanInterests } from '#shared/profile/interests';
import { cleanLocation, cleanTagline } from '#shared/profile/profile-texts';
import { SOCIAL_KINDS, type SocialKind, sanitizeSocials } from '#shared/profile/social-links';
import type { PlayerProfile } from '../../core/profile/player-profile';

const HANDLE = { hint: 'handle only', help: 'handle only — not a URL' };

export const SOCIALS: Readonly<Record<SocialKind, { label: string; hint: string; help: string }>> = {
  discord: { label: 'Discord', ...HANDLE },
  twitch: { label: 'Twitch', ...HANDLE },
  youtube: { label: 'YouTube', ...HANDLE },
  website: { label: 'Website', hint: 'domain only', help: 'domain only — no https://' },
};

/** What is typed and chosen in the form. */
export interface ProfileForm {
  displayName: string;
  tagline: string;
  bio: string;
  location: string;
  postalCode: string;
  links: Readonly<Record<SocialKind, string>>;
  tags: readonly string[];
  /** Null for the game played most. */
  bannerKey: GameType | null;
  shareDecksCollection: boolean;
}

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

/** What is wrong, by the field that it stands under. */
export type FormErrors = Partial<Record<SocialKind | 'postalCode', string>>;

const digitsOf = (postalCode: string) => {
  const result = normalizePostalCode(postalCode);
  return (result.ok && result.value) || '';
};

/** What to send, or why nothing can be sent yet. What only the player sees goes along when it has changed. */
export function changesOf(
  form: ProfileForm,
  initial: ProfileForm,
): { changes: ProfilePatch } | { errors: FormErrors } {
  const postalCode = normalizePostalCode(form.postalCode);
  if (!postalCode.ok) return { errors: { postalCode: postalCode.error } };

  const links = sanitizeSocials(form.links);
  const refused = SOCIAL_KINDS.filter((kind) => form.links[kind].trim() !== '' && links[kind] === undefined);
  if (refused.length > 0) {
    return {
      errors: Object.fromEntries(
        refused.map((kind) => {
          const { label, hint } = SOCIALS[kind];
          return [kind, `${label}: ${hint} — ${form.links[kind].trim()} was not saved.`];
        }),
      ),
    };
  }

  const digits = postalCode.value ?? '';
  return {
    changes: {
      displayName: form.displayName.trim(),
      tagline: cleanTagline(form.tagline) ?? '',
      bio: form.bio.trim(),
      location: cleanLocation(form.location) ?? '',
      ...(digits !== digitsOf(initial.postalCode) && { postalCode: digits }),
      links,
      tags: cleanInterests(form.tags),
      bannerKey: form.bannerKey,
      ...(form.shareDecksCollection !== initial.shareDecksCollection && {
        shareDecksCollection: form.shareDecksCollection,
      }),
    },
  };
}
