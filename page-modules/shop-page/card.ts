/*
 * Renders a shop as a card for lists and returns it as an HTML string. `card` expects a checked
 * record, while `cardOfAny` checks its input first and then calls it. The main area is a link with
 * `data-sp-open`, and the follow button stands beside it, since a button mustn't be nested in a
 * link. The container needs `bind` for clicks and logo backgrounds to work.
 */
import { whenText } from '#modules/kit/frame/event-words';
import { ShopRecord } from '#shared/api/shops';
import { html } from '#shared/lib/markup';
import { read } from '#shared/lib/reading';
import { milesText } from '#shared/shops/shop-texts';
import { eventTimeZone } from '#shared/times/zones';
import { artTile, chip, followButton, icon, openChip, shownEvents } from './blocks';
import { categoryLabel, samplePill } from './installed';
import { type CardOptions, nowOf } from './options';
import { safePath } from './safe-addresses';

/** A shop in a list: name, distance, opening state and next event. */
export function card(
  shop: ShopRecord,
  { variant = 'wide', signedIn, href, ...options }: CardOptions = {},
): string {
  const now = nowOf(options);
  // Unknown variants from untyped callers become "wide", so the class name always ends in one of
  // the three known kinds.
  const kind = variant === 'compact' || variant === 'row' ? variant : 'wide';
  const { id, name, city, distance, categories } = shop;
  // The events are already filtered and sorted, so the first is the next one; without any,
  // `coming` stays undefined and nothing is shown.
  const [next] = shownEvents(shop.events, now);
  // Compact cards have only the opening chip; the others add up to three categories.
  const chips = html`<span class="sp-chips">${openChip(shop, now)}${
    kind !== 'compact' && categories.slice(0, 3).map((category) => chip(categoryLabel(category)))
  }</span>`;
  const coming =
    next &&
    html`<span class="sp-card__next">${icon('calendar', 12)}${next.title} · ${whenText(next.startDate, null, eventTimeZone(next, shop), 'short')}</span>`;
  // In a row, the chips and the next event are siblings of the card body, whereas in the other
  // kinds they are inside it.
  const isRow = kind === 'row';
  // The distance is compared with undefined so that 0 still gets a text. Empty parts are dropped
  // before joining, so a city without a distance has no trailing dot.
  const place = [city, distance !== undefined && milesText(distance)].filter(Boolean).join(' · ');
  return html`<article class="sp-card sp-card--${kind}" data-sp-shop="${id}" data-shop-card="${id}" data-key="${id}"><a class="sp-card__main" href="${safePath(href) || '#'}" data-sp-open="${id}">${artTile(
    shop,
    'sp-card__logo',
  )}<span class="sp-card__body"><span class="sp-card__name">${name}${samplePill(shop.isSample)}</span><span class="sp-card__sub">${place}</span>${
    !isRow && [chips, coming]
  }</span>${isRow && [chips, coming]}</a><div class="sp-card__act">${followButton(shop, signedIn, true)}</div></article>`.toString();
}

/** The same for unvalidated data from other scripts. Returns "" if it is invalid. */
export function cardOfAny(given: unknown, options?: CardOptions | null): string {
  const { success, output } = read(ShopRecord, given);
  return success ? card(output, options ?? {}) : '';
}
