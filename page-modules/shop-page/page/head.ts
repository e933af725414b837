/*
 * Builds the upper blocks of the shop page: the bar for staff, the notice about the shop's status,
 * the banner with the name, the action buttons and the prompt to sign in. The functions only
 * return markup and don't depend on each other, so the caller decides on their order and on who
 * sees the staff bar. Web addresses from the shop or the host go through `safeHttpUrl`,
 * `safeImageUrl` or `safePath`, which give "" for those they refuse, and the link or image is then
 * left out. Phone and email links are put together here from checked parts.
 */
import { attempt } from '#modules/kit/frame/host-api';
import { library } from '#modules/kit/frame/libraries';
import { term } from '#modules/kit/frame/term';
import {
  actionButton,
  artTile,
  chip,
  followButton,
  icon,
  linkButton,
  openChip,
} from '#modules/shop-page/blocks';
import { categoryLabel, hostTerm, samplePill } from '#modules/shop-page/installed';
import type { ShopPageOptions } from '#modules/shop-page/options';
import { safeHttpUrl, safeImageUrl, safePath } from '#modules/shop-page/safe-addresses';
import type { ShopRecord } from '#shared/api/shops';
import type { ShopSetup } from '#shared/api/store-summary';
import { listOf } from '#shared/lib/lists';
import { html, type Markup } from '#shared/lib/markup';
import { ownValue } from '#shared/lib/records';
import { addressLine } from '#shared/shops/shop-texts';

const MAPS = 'https://www.google.com/maps/search/?api=1&query=';
const EMAIL = /^([^\s@<>"',;?&]+)@([A-Za-z0-9.-]+\.[A-Za-z]{2,})$/;

/**
 * Holds functions and not finished chips, so that `term` is asked at each drawing and texts
 * installed after this module has loaded are used.
 */
const STATUS_CHIPS: Readonly<Record<string, () => Markup>> = {
  APPROVED: () => chip(term('statusApproved'), 'sp-chip--open'),
  PENDING: () => chip(term('pendingReview'), 'sp-chip--gold'),
};

/** For staff: the shop's status and a link to its store hub. */
export function ownerBar(
  { shopStatus, viewerCan }: ShopRecord,
  setup: ShopSetup | undefined,
  { manageHref }: ShopPageOptions,
): Markup {
  const steps = attempt(library('storeHub').kit?.setupItems, setup, viewerCan);
  // The first step that applies to this shop and is still open; undefined once all are done, which
  // drops both mentions of it below.
  const next = listOf(steps).find(({ show, done }) => show && !done);
  const hub = safePath(manageHref);
  // A hub of "#/store/s" becomes "#/store/s?page=…", and one that already has a "?" gets
  // "&page=…". With an empty hub the result is useless, but the link below is drawn only if there
  // is a hub.
  const nextPage = next && `${hub}${hub.includes('?') ? '&' : '?'}page=${encodeURIComponent(next.page)}`;
  return html`<section class="sp-owner" data-sp-owner aria-label="${term('manageThisShop')}">
    <div class="sp-owner__info">${ownValue(STATUS_CHIPS, shopStatus)?.()}${
      next && html`<span class="sp-owner__next">Next: ${next.label}</span>`
    }</div>
    ${hub && linkButton(term('manageThisShop'), hub, 'sp-btn--gold', { icon: 'store' })}
    ${hub && next && html`<a class="sp-owner__go" href="${nextPage}">${next.label} →</a>`}
  </section>`;
}

/**
 * Stands in when the host's library has no notice for a pending shop.
 */
const NOT_APPROVED = 'Not approved yet — only your staff can see this';

function pendingBanner(text: string): Markup {
  return html`<div class="sp-banner" data-sp-pending role="status">
      <h2 class="sp-banner__title">${icon('clock', 16)}${term('pendingReview')} — ${term('whatHappensNext').toLowerCase()}</h2>
      <p>${text}</p>
      <ol class="sp-banner__steps">
        <li>Our team reviews every new shop listing.</li>
        <li>Until it is approved, only your staff can open this page.</li>
        <li>Finish your setup checklist in the Store Hub while you wait.</li>
      </ol>
    </div>`;
}

/**
 * Notices of the kind "banner" are for staff only, so visitors get false and nothing is drawn. The
 * check for a missing notice comes first, because staff of a pending shop must get the banner with
 * the steps even without a text from the library.
 */
export function statusNotice({ shopStatus }: ShopRecord, isStaff: boolean): Markup | false {
  const notice = attempt(library('shops').shopStatusNotice, shopStatus);
  if (!notice && isStaff && shopStatus === 'PENDING') return pendingBanner(NOT_APPROVED);
  if (!notice || (notice.kind === 'banner' && !isStaff)) return false;
  if (shopStatus === 'PENDING') return pendingBanner(notice.text);
  return notice.kind === 'badge'
    ? html`<div class="sp-banner sp-banner--badge" data-shop-notice="badge">${notice.text}</div>`
    : html`<div class="sp-banner" data-shop-notice="banner" role="status">${notice.text}</div>`;
}

export function hero(shop: ShopRecord, now: Date): Markup {
  const { id, name, city, state, categories, isSample } = shop;
  const banner = safeImageUrl(shop.bannerUrl);
  // Empty parts are dropped before joining, so a shop with only a city gets no stray comma.
  const place = [city, state].filter(Boolean).join(', ');
  const chips = categories.map((category) => chip(categoryLabel(category)));
  return html`<header class="sp-hero" data-sp-block="hero">
    <div class="sp-hero__banner" data-sp-art="${id}">${banner && html`<img class="sp-img" src="${banner}" alt="">`}</div>
    <div class="sp-hero__row">
      ${artTile(shop, 'sp-hero__logo')}
      <div class="sp-hero__info">
        <h1 class="sp-hero__name">${name}${samplePill(isSample)}</h1>
        <p class="sp-hero__sub">${icon('pin', 13)}<span>${place}</span>${openChip(shop, now)}</p>
        ${chips.length > 0 && html`<div class="sp-chips">${chips}</div>`}
      </div>
    </div>
  </header>`;
}

/** Buttons to get directions, call, follow and share the shop. */
export function shopActions(shop: ShopRecord, { signedIn }: ShopPageOptions): Markup {
  const website = safeHttpUrl(shop.website);
  // Keeps digits and "+", so "(555) 010-0199" becomes "5550100199". A text without either leaves
  // "", and no call button.
  const phone = shop.phone.replace(/[^\d+]/g, '');
  // A shop that can still be claimed gets no email button. That case and an address that doesn't
  // match both fall back to an empty list, which leaves `local` undefined.
  const [, local, domain] = (!shop.claimable && EMAIL.exec(shop.email.trim())) || [];
  return html`<div class="sp-actions" data-sp-block="actions">
    ${
      shop.address &&
      linkButton(term('directions'), MAPS + encodeURIComponent(addressLine(shop)), 'sp-btn--cyan', {
        icon: 'nav',
        isNewTab: true,
      })
    }
    ${website && linkButton(term('website'), website, 'sp-btn--ghost', { icon: 'globe', isNewTab: true })}
    ${phone && linkButton(term('call'), `tel:${phone}`, 'sp-btn--ghost', { icon: 'phone' })}
    ${local && linkButton(hostTerm('email', 'Email'), `mailto:${encodeURIComponent(local)}@${domain}`, 'sp-btn--ghost')}
    ${followButton(shop, signedIn)}
    ${actionButton(term('copyLink'), 'copy', 'sp-btn--ghost', { icon: icon('copy') ?? undefined })}
  </div>`;
}

export function signInPrompt(): Markup {
  return html`<div class="sp-cta" data-sp-signin-cta>${icon('user')}<span>${term('signInToFollow')}</span>${actionButton(
    'Sign in',
    'signin',
    'sp-btn--gold sp-btn--sm',
  )}</div>`;
}
