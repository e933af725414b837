/*
 * Offers the shop components to pages that put their HTML together from strings. Most entries call
 * the function of the same purpose in `blocks` and turn its markup into text, with an empty string
 * where there is nothing to show. In the other direction, HTML strings from the caller are wrapped
 * as markup, so they aren't escaped again. Callers must therefore escape the text inside them, for
 * instance with `esc`.
 */
import { whenText } from '#modules/kit/frame/event-words';
import { attributes, esc, type Markup, trustedMarkup } from '#shared/lib/markup';
import { initialsOf } from '#shared/shops/shop-texts';
import { isJoinCode } from '#shared/shops/shop-tournaments';
import * as blocks from './blocks';
import { hostTerm } from './installed';
import { nowOf, type ShopPageOptions } from './options';
import { safeHttpUrl, safeImageUrl, safePath } from './safe-addresses';

const asText = (markup: Markup | null) => markup?.toString() ?? '';
interface When {
  startDate?: unknown;
  timeZone?: unknown;
  shop?: { timeZone?: unknown } | null;
}

/**
 * The event's own zone comes first, then its shop's, then the fallback. Because of `||` an empty
 * string is skipped too: with `timeZone: ''` and a shop in `America/Chicago`, the result is
 * `America/Chicago`.
 */
const eventZone = (event: When | null, fallback?: unknown) =>
  event?.timeZone || event?.shop?.timeZone || fallback || null;

/** The components as strings, for other pages that build their markup from strings. */
export const helpers = {
  esc,
  safeHttpUrl,
  safeImageUrl,
  safePath,
  icon: (name: string, size?: number) => asText(blocks.icon(name, size)),
  gl: hostTerm,
  chip: (text: unknown, classes?: string) => asText(blocks.chip(text, classes)),
  linkBtn: (text: string, address: string, classes: string, icon?: string, isNewTab?: boolean) =>
    asText(blocks.linkButton(text, address, classes, { icon, isNewTab })),
  // `more` may be a string of attributes or an object. A string is trimmed and given exactly one
  // leading space, because `actionButton` appends it directly to the attributes before it. Null is
  // handled separately, since a parameter default only replaces undefined.
  actBtn: (
    text: string,
    action: string,
    classes: string,
    icon = '',
    more: string | Record<string, unknown> = {},
  ) =>
    asText(
      blocks.actionButton(text, action, classes, {
        icon: trustedMarkup(icon),
        more: typeof more === 'string' ? trustedMarkup(` ${more.trim()}`) : attributes(more ?? {}),
      }),
    ),
  initials: (name: unknown) => initialsOf(name) || '?',
  section: (title: string, icon: string, block: string, body: string, className?: string, id?: string) =>
    asText(blocks.section(title, { icon, block, className, id }, trustedMarkup(body))),
  when: (event: When | null, fallbackZone?: unknown, mode: 'short' | 'time' | 'long' = 'short') =>
    whenText(event?.startDate, null, eventZone(event, fallbackZone), mode),
  evZone: eventZone,
  nowOf,
  signedOut: (options?: ShopPageOptions | null) => options?.signedIn === false,
  codeOk: isJoinCode,
  tournamentStatus: blocks.tournamentStatus,
};
