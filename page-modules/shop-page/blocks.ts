/*
 * Builds the small pieces that shop pages and cards share: icons, buttons, chips, sections, logo
 * tiles and the selection of events. The functions return markup or plain values and attach no
 * listeners. Behaviour comes from the `data-sp-*` attributes they write, which `bind` reads on a
 * click or when it colours the tiles. Opening state and closing time come from the host's shop
 * library, and the pieces that depend on it cope with its functions being absent.
 */
import { library } from '#modules/kit/frame/libraries';
import { term } from '#modules/kit/frame/term';
import type { ShopEventSummary } from '#shared/api/shop-events';
import type { ShopRecord } from '#shared/api/shops';
import { classNames } from '#shared/lib/class-names';
import { toEpochMs } from '#shared/lib/dates';
import { attributes, html, type Markup, trustedMarkup } from '#shared/lib/markup';
import { ownValue, recordsIn } from '#shared/lib/records';
import { opensText } from '#shared/shops/open-state';
import { initialsOf } from '#shared/shops/shop-texts';
import { isDisplayable } from './installed';
import { safeImageUrl } from './safe-addresses';

/** An icon of the host page, if it provides `qvIcon`. */
export function icon(name: string, size = 15): Markup | null {
  // Looked up at each call, so a host script that defines the function later still takes effect.
  // The result is inserted as markup, without escaping.
  const { qvIcon } = globalThis as { qvIcon?: unknown };
  return typeof qvIcon === 'function' ? trustedMarkup(String(qvIcon(name, size))) : null;
}

export function linkButton(
  text: string,
  address: string,
  classes: string,
  { icon: name, isNewTab }: { icon?: string; isNewTab?: boolean } = {},
): Markup {
  // `noopener` keeps the new page from reaching this one through `window.opener`, and `noreferrer`
  // withholds the address it was opened from.
  const target = isNewTab && { target: '_blank', rel: 'noopener noreferrer' };
  const given = { class: `sp-btn ${classes}`, href: address, ...target };
  return html`<a${attributes(given)}>${name && icon(name)}<span>${text}</span></a>`;
}

interface SectionLook {
  icon: string;
  /** `data-sp-block` of the section. */
  block: string;
  className?: string;
  id?: string;
}

/**
 * Finished HTML must be passed as `Markup`, because the template treats a plain string as text. A
 * list of pieces also works, as in the claim section.
 */
export function section(title: string, look: SectionLook, body: unknown): Markup {
  const given = { class: classNames('sp-sec', look.className), id: look.id, 'data-sp-block': look.block };
  return html`<section${attributes(given)}><h2 class="sp-sec__head"><span class="sp-sec__icon">${icon(look.icon)}</span>${title}</h2>${body}</section>`;
}

export function chip(text: unknown, classes?: string): Markup {
  return html`<span class="${classNames('sp-chip', classes)}">${text}</span>`;
}

/**
 * `more` is placed directly behind the other attributes, so it must begin with a space, as the
 * output of `attributes` does. Without it, the first extra attribute would run into `data-sp-act`.
 */
export function actionButton(
  text: string,
  action: string,
  classes: string,
  { icon, more }: { icon?: Markup; more?: Markup } = {},
): Markup {
  const given = { type: 'button', class: `sp-btn ${classes}`, 'data-sp-act': action };
  return html`<button${attributes(given)}${more}>${icon}<span>${text}</span></button>`;
}

/** The shop's picture on its own background colours, which show if there is no picture or it fails to load. */
export function artTile({ id, name, logoUrl, bannerUrl }: ShopRecord, classes: string): Markup {
  // The banner is the second choice, used when the logo is missing or its address is refused.
  const picture = safeImageUrl(logoUrl) || safeImageUrl(bannerUrl);
  return html`<span class="${classes}" data-sp-art="${id}"><span class="sp-initials">${initialsOf(name) || '?'}</span>${
    picture && html`<img class="sp-img" src="${picture}" alt="">`
  }</span>`;
}

function heart(isFilled: boolean): Markup {
  return html`<svg width="16" height="16" viewBox="0 0 24 24" fill="${isFilled ? 'currentColor' : 'none'}" stroke="currentColor" stroke-width="2" stroke-linecap="round" stroke-linejoin="round" aria-hidden="true"><path d="M12 20s-8-4.9-8-11a4.6 4.6 0 0 1 8-3 4.6 4.6 0 0 1 8 3c0 6.1-8 11-8 11z"></path></svg>`;
}

/**
 * Only `false` counts as signed out; with null or undefined the real follow button is drawn. The
 * signed-out form has the action `signin` and a label that explains why, since its visible text is
 * the same.
 */
export function followButton(
  { id, viewerFavorited }: ShopRecord,
  signedIn?: boolean | null,
  isSmall = false,
): Markup {
  const size = isSmall && 'sp-btn--sm';
  if (signedIn === false) {
    const label = term('signInToFollow');
    return actionButton(term('follow'), 'signin', classNames('sp-btn--ghost', size), {
      icon: heart(false),
      more: attributes({ 'aria-label': label, title: label }),
    });
  }
  const look = viewerFavorited ? 'sp-btn--on' : 'sp-btn--ghost';
  // The shop id on the button lets one click handler serve a whole list. `aria-pressed` needs the
  // words "true" and "false", hence the conversion to a string.
  return actionButton(term('follow'), 'follow', classNames(look, size), {
    icon: heart(viewerFavorited),
    more: attributes({ 'data-sp-shop-id': id, 'aria-pressed': String(viewerFavorited) }),
  });
}

/** Shows whether the shop is open and when that changes. */
export function openChip(
  { hours, timezone }: Pick<ShopRecord, 'hours' | 'timezone'>,
  now: Date,
): Markup | null {
  // Without opening hours or the host's `openState` there is no state and therefore no chip. If
  // only `closingSoon` is missing, an open shop simply reads "Open now".
  const { openState, closingSoon } = library('shops');
  const state = hours && openState?.(hours, timezone, now);
  if (!state) return null;
  switch (state.status) {
    case 'unknown':
      return null;
    case 'open':
      return closingSoon?.(state, timezone, now)
        ? chip('Closing soon', 'sp-chip--gold')
        : chip('Open now', 'sp-chip--open');
    case 'closed_indefinitely':
      return chip('Closed', 'sp-chip--muted');
    // A shop that opens again today gets the gold chip; with any later opening the chip is muted.
    case 'closed':
      return chip(opensText(state), state.when === 'today' ? 'sp-chip--gold' : 'sp-chip--muted');
  }
}

/** Current and upcoming events, sorted by start. */
export function shownEvents(events: readonly ShopEventSummary[], now: Date): ShopEventSummary[] {
  // `filter` returns a new array, so the sorting in place doesn't reorder the caller's list.
  return recordsIn(events)
    .filter((event) => isDisplayable(event, now))
    .sort((a, b) => toEpochMs(a.startDate) - toEpochMs(b.startDate));
}

/**
 * This table decides what visitors see: `tournamentStatus` returns null for a status without an
 * entry. `name` is a key for `term`, not the text itself.
 */
const STATUS_CHIPS = {
  registration: { name: 'registrationOpen', class: 'sp-chip--open' },
  active: { name: 'live', class: 'sp-chip--live' },
  complete: { name: 'complete', class: 'sp-chip--muted' },
} as const;

/** Label and class of a tournament's status, or null if visitors shouldn't see it. */
export function tournamentStatus(status: unknown): { label: string; class: string } | null {
  const known = ownValue(STATUS_CHIPS, status);
  return known ? { label: term(known.name), class: known.class } : null;
}
