/*
 * Shows the shop that hosts the tournament, and lets those who may change the event's settings set
 * or clear it. Without a shop the search is drawn, and what is picked there is sent as the new
 * host; with one, its name and state of approval are drawn instead. Picking and clearing use the
 * same path and the same place, so the outcome of either is told in one spot.
 */
import { change, outcome } from '#shared/console-ui/desk/change';
import { type Desk, kept } from '#shared/console-ui/desk/desk';
import type { Section } from '#shared/console-ui/desk/sections';
import {
  drawShopSearch,
  type FoundShop,
  hostShopRefusal,
  type ShopSearch,
  shopSearchEvents,
} from '#shared/console-ui/host-shop';
import { consoleCan } from '#shared/console-ui/rights';
import { html, type Markup } from '#shared/lib/markup';
import { button } from '#shared/ui/kit/button';
import { panel } from '#shared/ui/kit/panel';
import { pill } from '#shared/ui/kit/pill';
import { pageEvents, pieceEvents } from '#shared/ui/page-module/page-events';

const HOST = 'host shop';

/**
 * Kept by desk, so that the query and its results outlast a redraw.
 */
const search = kept((): ShopSearch['search'] => ({ shopQuery: '', shopResults: [] }));

const pick = change<FoundShop>({
  place: HOST,
  send: ({ id }, desk) => desk.api('PUT', '/host-shop', { shopId: id }),
  failure: hostShopRefusal,
});

function shopSearch(desk: Desk): ShopSearch {
  const { console, frame } = desk;
  // The search is shared with other parts of the console and knows no desk, so pick is bound to
  // this one here.
  return { place: 'brand', console, frame, search: search(desk), pick: (shop) => pick(shop, desk) };
}

const on = pageEvents<Desk>()({
  actions: {
    'brand-shop-clear': change({
      place: HOST,
      // A shopId of null takes the shop away.
      send: (_, desk) => desk.api('PUT', '/host-shop', { shopId: null }),
      failure: 'Could not clear the hosted-at shop.',
    }),
  },
});

function drawHost(desk: Desk): Markup {
  const { hostShop } = desk.tournament;
  const mayChange = consoleCan(desk.tournament, 'event.settings');
  // The search stands only where no shop is set: to change shops, the present one is cleared
  // first.
  if (!hostShop)
    return mayChange ? drawShopSearch(shopSearch(desk), 'tn-brand-shop', 'Shop') : html`<p>No shop set.</p>`;
  return html`
    <div class="qlmr-tn-chips">
      <strong>${hostShop.name}</strong>
      ${hostShop.verified ? pill('Verified by shop', { tone: 'green' }) : html`<span>Pending shop approval</span>`}
      ${mayChange && button('Clear', { size: 'sm', on: on.action('brand-shop-clear') })}
    </div>`;
}

/** The shop that lends its name and its tables. */
export const hostedAt: Section = {
  on: [on, pieceEvents(shopSearchEvents, shopSearch)],
  draw: (desk) =>
    panel(
      { title: 'Hosted At', key: 'hosted-at', className: 'qlmr-tn-section' },
      html`
        ${drawHost(desk)}
        ${outcome(desk, HOST)}
        <p class="qlmr-field__hint">
          Shown on the event's public page. The shop must approve it before it shows as verified.
        </p>`,
    ),
};
