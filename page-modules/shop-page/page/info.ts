/*
 * Builds the "Hours & info" section: description, facts, opening hours, map and photos, each only
 * if the shop has something for it. Values are checked and filtered first, and the markup below
 * then only tests whether anything is left.
 */
import { chip, section } from '#modules/shop-page/blocks';
import { gameName, weekRows } from '#modules/shop-page/installed';
import type { ShopPageOptions } from '#modules/shop-page/options';
import { safeHttpUrl, safeImageUrl, safePath } from '#modules/shop-page/safe-addresses';
import type { ShopRecord } from '#shared/api/shops';
import { html, type Markup } from '#shared/lib/markup';
import { addressLine } from '#shared/shops/shop-texts';

const PHOTOS_MAX = 8;

/**
 * A falsy value gives no row at all, so callers can pass the result of an `&&` directly.
 */
function fact(term: string, value: unknown): Markup | false {
  return Boolean(value) && html`<div class="sp-info__row"><dt>${term}</dt><dd>${value}</dd></div>`;
}

export function hoursAndInfo(shop: ShopRecord, { mapSrc }: ShopPageOptions): Markup {
  const { name, description, address, phone, timezone, hours } = shop;
  const website = safeHttpUrl(shop.website);
  const games = shop.games.map(gameName).filter(Boolean);
  // Null hours mean that they are unknown, so no week is shown instead of one that looks closed.
  // An object such as `{ mon: [] }` does count, and its days can show as closed.
  const week = timezone && hours ? weekRows(hours) : [];
  const map = safePath(mapSrc);
  // Refused addresses are dropped before the cut, so they don't use up one of the 8 places. The
  // photo numbers below therefore count the photos shown: if the second of three is refused, the
  // third gets index 1.
  const photos = shop.gallery.map(safeImageUrl).filter(Boolean).slice(0, PHOTOS_MAX);
  return section('Hours & info', { icon: 'clock', block: 'info' }, [
    description && html`<p class="sp-about">${description}</p>`,
    html`<dl class="sp-info">${[
      fact('Address', address && addressLine(shop)),
      fact('Phone', phone),
      fact(
        'Website',
        website && html`<a href="${website}" target="_blank" rel="noopener noreferrer">${website}</a>`,
      ),
      fact(
        'Games',
        games.length > 0 &&
          html`<span class="sp-chips">${games.map((game) => chip(game, 'sp-chip--game'))}</span>`,
      ),
    ]}</dl>`,
    week.length > 0 &&
      html`<h3 class="sp-sub">Hours</h3><ul class="sp-hours">${week.map(({ label, times }) => html`<li class="sp-hours__row"><span>${label}</span><span>${times}</span></li>`)}</ul>`,
    map && html`<iframe class="sp-map" title="${name} location" loading="lazy" src="${map}"></iframe>`,
    photos.length > 0 &&
      html`<h3 class="sp-sub">Photos</h3><div class="sp-photos">${photos.map(
        (source, index) =>
          html`<button type="button" class="sp-photo" data-sp-photo="${index}" aria-label="Open photo ${index + 1}"><img class="sp-img" src="${source}" alt=""></button>`,
      )}</div>`,
  ]);
}
