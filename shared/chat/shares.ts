import { PLAYABLE_GAME_TYPES } from '#shared/games/game-types';
import { isOneOf } from '#shared/lib/records';
import { PUBLIC_WEB_ORIGIN } from '#shared/links/origins';
import { eventRoute, houseRoute, shopRoute } from '#shared/links/place-routes';
import { parseRulesRef, rulesSiteUrl } from '#shared/rules/rules-site';

/** What can be shared in a message. */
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

/** None of these characters needs encoding in an address. */
export const SHARE_ID_PATTERN = /^[A-Za-z0-9_-]{1,64}$/;

/** Where a shared thing opens, by its id; "" for an id that names nothing. */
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

/** What also has a page on the public web. */
export const PUBLIC_SHARE_KINDS = ['house', 'player', 'shop', 'event'] as const satisfies ShareKind[];

export function isShareKind(value: unknown): value is ShareKind {
  return isOneOf(SHARE_KINDS, value);
}

/** The route in the client, or the address on the rules site; "" for a share that leads nowhere. */
export function shareLinkHref(kind: unknown, id: unknown): string {
  return isShareKind(kind) && typeof id === 'string' && SHARE_ID_PATTERN.test(id) ? HREFS[kind](id) : '';
}

export function isValidShare(kind: unknown, id: unknown): boolean {
  return shareLinkHref(kind, id) !== '';
}

/** The address for people without the client; "" for what has none. */
export function publicShareLink(kind: unknown, id: unknown): string {
  return isOneOf(PUBLIC_SHARE_KINDS, kind) && isValidShare(kind, id)
    ? `${PUBLIC_WEB_ORIGIN}/${kind}/${id}`
    : '';
}
