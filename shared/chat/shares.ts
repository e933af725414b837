import { PLAYABLE_GAME_TYPES } from '#shared/games/game-types';
import { isOneOf } from '#shared/lib/records';
import { PUBLIC_WEB_ORIGIN } from '#shared/links/origins';
import { eventRoute, houseRoute, shopRoute } from '#shared/links/place-routes';
import { parseRulesRef, rulesSiteUrl } from '#shared/rules/rules-site';

/** The kinds of items that can be shared in a message. */
export const SHARE_KINDS = [
  'lobby',
  'event',
  'shop',
  'house',
  'player',
  'leaderboard',
  'scrollwick',
] as const;

export type ShareKind = (typeof SHARE_KINDS)[number];

/** Only characters that need no encoding in a URL. */
export const SHARE_ID_PATTERN = /^[A-Za-z0-9_-]{1,64}$/;

/** The link to a shared item, or "" if the id is invalid. */
const HREFS: Readonly<Record<ShareKind, (id: string) => string>> = {
  lobby: (id) => `#/lobby/${id}`,
  event: (id) => `#${eventRoute(id)}`,
  shop: (id) => `#${shopRoute(id)}`,
  house: (id) => `#${houseRoute(id)}`,
  player: (id) => `#/profile?player=${id}`,
  leaderboard: (id) => (isOneOf(PLAYABLE_GAME_TYPES, id) ? `#/leaderboard?game=${id}` : ''),
  scrollwick: (id) => {
    const target = parseRulesRef(id);
    return target ? rulesSiteUrl(target) : '';
  },
};

/** Shares that also have a page on the public website. */
export const PUBLIC_SHARE_KINDS = ['house', 'player', 'shop', 'event'] as const satisfies ShareKind[];

export function isShareKind(value: unknown): value is ShareKind {
  return isOneOf(SHARE_KINDS, value);
}

/** The route in the client or the URL on the rules site, or "" if the share is invalid. */
export function shareLinkHref(kind: unknown, id: unknown): string {
  return isShareKind(kind) && typeof id === 'string' && SHARE_ID_PATTERN.test(id) ? HREFS[kind](id) : '';
}

export function isValidShare(kind: unknown, id: unknown): boolean {
  return shareLinkHref(kind, id) !== '';
}

/** The URL on the public website, or "" if there is none. */
export function publicShareLink(kind: unknown, id: unknown): string {
  return isOneOf(PUBLIC_SHARE_KINDS, kind) && isValidShare(kind, id)
    ? `${PUBLIC_WEB_ORIGIN}/${kind}/${id}`
    : '';
}
