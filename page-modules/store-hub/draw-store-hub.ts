/*
 * Turns the state of the store hub into the markup of its whole layout, from navigation and shop
 * card to main area, toast and switcher. `view` decides first: navigation needs the 'ready' view
 * and a loaded shop, and the main area shows a skeleton or the screen without a shop until then.
 * For an opened page that has a `mount` function, the main area holds just an empty keyed element,
 * because the page's content isn't drawn here.
 */
import { library } from '#modules/kit/frame/libraries';
import type { Content } from '#modules/kit/pieces/button';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { icon } from './kit/icons';
import { link } from './kit/links';
import { btn, card, pageHead, skeleton } from './kit/pieces';
import { canAny } from './kit/rights';
import { roleLabel } from './kit/texts';
import { storeHubPages } from './open-page';
import { PAGE_TABLE, pageRow } from './pages/page-table';
import { shopLogo } from './shop-logo';
import type { StoreHubShell } from './store-hub';
import { drawSwitcher, switchButton } from './switcher';
import { drawWithoutShop } from './without-shop';

export function drawStoreHub(hub: StoreHubShell): Markup {
  const pages = visiblePages(hub);
  // Outside the 'ready' view the brand already carries the name "Store Hub", so the head below it
  // leaves the name out.
  return html`
    <div class="qlmr-sh-side" data-sh="side">
      ${hub.view !== 'ready' && drawBrand(html`<p class="qlmr-sh-shop__name">Store Hub</p>`)}
      <div class="qlmr-sh-side__head">${hub.view === 'ready' && html`<span>Store Hub</span>`} ${helpLink()}</div>
      ${pages.length > 0 && drawNavigation(hub, pages, 'side')}
    </div>
    <div class="qlmr-sh-col" data-sh="col">
      <div class="qlmr-sh-top" data-sh="top">${drawShopCard(hub)} ${switchButton(hub)} ${helpLink()}</div>
      <div class="qlmr-sh-pills" data-sh="pills">
        ${pages.length > 0 && drawNavigation(hub, pages, 'pills')}
      </div>
      <div data-sh="notice">${drawNotice(hub)}</div>
      <div class="qlmr-sh-main" data-sh="main" tabindex="-1">${drawMain(hub)}</div>
    </div>
    <div class="qlmr-sh-toast" data-sh="toast" role="status" aria-live="polite">
      ${hub.toast && html`<p class="qlmr-sh-toast__text qlmr-sh-toast__text--${hub.toast.kind}">${hub.toast.text}</p>`}
    </div>
    ${drawSwitcher(hub)}`;
}

type Page = (typeof PAGE_TABLE)[number];

function visiblePages({ view, shop }: StoreHubShell): Page[] {
  if (view !== 'ready' || !shop) return [];
  // Pages with a `parent` get no entry of their own. Missing rights hide an entry only if the page
  // is marked `isSecret`; other pages stay listed and can be refused when opened.
  return PAGE_TABLE.filter(
    ({ parent, isSecret, needs }) => !parent && (!isSecret || canAny(shop.viewerCan, needs)),
  );
}

/** Drawn twice: as a column at the side, and as a row of pills for narrow layouts. CSS shows one of them. */
function drawNavigation(
  { services, shopId, page }: StoreHubShell,
  pages: readonly Page[],
  place: 'side' | 'pills',
): Markup {
  // A child page has no entry, so its parent's entry is marked instead. A page that isn't in the
  // table marks none.
  const current = pageRow(page)?.parent ?? page;
  // An entry becomes a button if `link` gives no address. Both forms carry the same `data-sh-nav`.
  return html`
    <nav class="qlmr-sh-nav" aria-label="Store Hub pages" data-tab-row>
      ${pages.map(({ id, title, icon: name }) => {
        const isCurrent = id === current;
        const own = attributes({
          class: `qlmr-sh-nav__item${isCurrent ? ' on' : ''}`,
          'aria-current': isCurrent && 'page',
          'data-sh-nav': id,
          'data-key': id,
        });
        const content = html`${place === 'side' && icon(name)}<span>${title}</span>`;
        const href = link(services.links, 'storeHub', shopId, id);
        return href
          ? html`<a href="${href}"${own}>${content}</a>`
          : html`<button type="button"${own}>${content}</button>`;
      })}
    </nav>`;
}

function helpLink(): Markup {
  return html`<a class="qlmr-btn qlmr-btn--ghost qlmr-sh-help" data-role="help-link" href="/help#stores">Help</a>`;
}

/** Takes the place of the shop's name while no shop is loaded. */
function drawBrand(name: Markup): Markup {
  return html`
    <div class="qlmr-sh-shop">
      ${shopLogo({ name: 'S H', logoUrl: null })}
      <div class="qlmr-sh-shop__text">${name}</div>
    </div>`;
}

function drawShopCard({ shop, shops, shopId }: StoreHubShell): Markup {
  if (!shop) return drawBrand(html`<h1 class="qlmr-sh-shop__name">Store Hub</h1>`);
  // The row from the shop list fills gaps in the loaded shop: the role if it is null or undefined,
  // the city also if it is empty.
  const row = shops.find(({ id }) => id === shopId);
  const role = shop.viewerRole ?? row?.role;
  // A role labelled "Owner" and the city "Bonn" give "Owner · Bonn". If one is missing, its
  // separator goes too; if both are, the line isn't drawn.
  const details = [role && roleLabel(role), shop.city || row?.city].filter(Boolean).join(' · ');
  return html`
    <div class="qlmr-sh-shop">
      ${shopLogo(shop)}
      <div class="qlmr-sh-shop__text">
        <p class="qlmr-sh-shop__name">${shop.name || 'Your shop'}</p>
        ${details && html`<p class="qlmr-sh-mut">${details}</p>`}
      </div>
    </div>`;
}

function drawNotice({ shop }: StoreHubShell): Content {
  // Without a shop, an installed function or a notice for this status, the result is falsy and the
  // notice area stays empty.
  const notice = shop && library('shops').shopStatusNotice?.(shop.shopStatus);
  return (
    notice &&
    html`<p class="qlmr-sh-notice qlmr-sh-notice--${notice.kind}" role="status">${icon('info')} ${notice.text}</p>`
  );
}

function drawMain(hub: StoreHubShell): Content {
  if (hub.view === 'loading') return skeleton(4);
  // Every view except 'loading' and 'ready' ends here, so the lines below can rely on a ready hub.
  if (hub.view !== 'ready') return drawWithoutShop(hub);
  const { open, page } = hub;
  const title = pageRow(page)?.title ?? 'This page';
  if (!open) return null;
  // The comparison with null makes even an empty text count as a refusal. Overview gets no button,
  // since it would lead back to the refused page.
  if (open.refusal !== null) return drawRefusal(title, open.refusal, page !== 'overview');
  if (!storeHubPages()[page]?.mount)
    return html`${pageHead(title)} ${card(html`<p class="qlmr-sh-mut">This page is being built.</p>`)}`;
  // A new `open.key` changes `data-key`, which lets a redraw tell a newly opened page from the one
  // before.
  return html`<div class="qlmr-sh-page qlmr-sh-page--${page}" data-key="page-${open.key}"></div>`;
}

function drawRefusal(title: string, text: string, canGoBack: boolean): Markup {
  return html`
    <div class="qlmr-empty qlmr-empty--failed">
      <span class="qlmr-empty__icon">${icon('alert')}</span>
      <h1 class="qlmr-empty__title">${title}</h1>
      <p>${text}</p>
      ${canGoBack && btn('Back to Overview', { data: { 'sh-nav': 'overview' } })}
    </div>`;
}
