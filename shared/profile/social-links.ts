import { isOneOf, isRecord } from '#shared/lib/records';

export const SOCIAL_KINDS = ['discord', 'twitch', 'youtube', 'website'] as const;

export type SocialKind = (typeof SOCIAL_KINDS)[number];

export const SOCIAL_LINK_PREFIXES: Readonly<Record<SocialKind, string | null>> = {
  // Discord has no public profile pages.
  discord: null,
  twitch: 'https://www.twitch.tv/',
  youtube: 'https://www.youtube.com/@',
  website: 'https://',
};

export const SOCIAL_HANDLE_MAX = 64;
export const WEBSITE_MAX = 100;

const HANDLE = /^(?=.*[A-Za-z0-9])[A-Za-z0-9_.#-]+$/;
/** Rejects labels with "xn--": they encode other alphabets, with which a domain could imitate another. */
const HOST = /^(?:(?!xn--)[a-z0-9](?:[a-z0-9-]{0,61}[a-z0-9])?\.)+[a-z]{1,63}$/;

function cleanHandle(text: string): string | null {
  return text.length <= SOCIAL_HANDLE_MAX && HANDLE.test(text) ? text : null;
}

function cleanWebsite(text: string): string | null {
  const host = text.toLowerCase();
  return host.length <= WEBSITE_MAX && HOST.test(host) ? host : null;
}

/** The valid links, in the form in which they are stored: handles, and the host name of the website. */
export function sanitizeSocials(value: unknown): Partial<Record<SocialKind, string>> {
  const socials: Partial<Record<SocialKind, string>> = {};
  if (!isRecord(value)) return socials;
  for (const kind of SOCIAL_KINDS) {
    const text = value[kind];
    if (typeof text !== 'string') continue;
    const clean = kind === 'website' ? cleanWebsite(text.trim()) : cleanHandle(text.trim());
    if (clean !== null) socials[kind] = clean;
  }
  return socials;
}

export function socialLink(kind: unknown, handle: unknown): string | null {
  if (!isOneOf(SOCIAL_KINDS, kind) || typeof handle !== 'string' || !handle) return null;
  const prefix = SOCIAL_LINK_PREFIXES[kind];
  return prefix === null ? null : prefix + handle;
}
