/*
 * Lets organizers search for and set the shop that hosts the tournament, or clear it. The search
 * appears only while no shop is set; picking a result or pressing Clear sends a PUT to
 * `/host-shop`. Both changes use the same place, so one `outcome` reports for either.
 */
import { outcome } from '#modules/kit/frame/changes';
import { kept } from '#modules/kit/frame/kept';
import { pageEvents, pieceEvents } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import { panel } from '#modules/kit/pieces/panel';
import { pill } from '#modules/kit/pieces/pill';
import { change } from '#modules/tournament-console/desk/change';
import type { Desk } from '#modules/tournament-console/desk/desk';
import type { Section } from '#modules/tournament-console/desk/sections';
import {
  drawShopSearch,
  type FoundShop,
  hostShopRefusal,
  type ShopSearch,
  shopSearchEvents,
} from '#modules/tournament-console/host-shop';
import { consoleCan } from '#modules/tournament-console/rights';
import { html, type Markup } from '#shared/lib/markup';

const HOST = 'host shop';

/**
 * Query and results are held per desk, outside the drawing code, so a redraw doesn't lose them.
 */
const search = kept((): ShopSearch['search'] => ({ shopQuery: '', shopResults: [] }));

const pick = change<FoundShop>({
  place: HOST,
  send: ({ id }, desk) => desk.api('PUT', '/host-shop', { shopId: id }),
  failure: hostShopRefusal,
});

/**
 * Both the drawing and the events of the shared search get their context here, so they work on the
 * same search state.
 */
function shopSearch(desk: Desk): ShopSearch {
  const { console, frame } = desk;
  return { place: 'brand', console, frame, search: search(desk), pick: (shop) => pick(shop, desk) };
}

const on = pageEvents<Desk>()({
  actions: {
    'brand-shop-clear': change({
      place: HOST,
      // A null id clears the shop; `pick` makes the same call with a real one.
      send: (_, desk) => desk.api('PUT', '/host-shop', { shopId: null }),
      failure: 'Could not clear the hosted-at shop.',
    }),
  },
});

/**
 * With a shop set, replacing it takes two steps: Clear, then a new search. Without the
 * `event.settings` right, the shop or the text "No shop set." is shown without controls.
 */
function drawHost(desk: Desk): Markup {
  const { hostShop } = desk.tournament;
  const mayChange = consoleCan(desk.tournament, 'event.settings');
  if (!hostShop)
    return mayChange ? drawShopSearch(shopSearch(desk), 'tn-brand-shop', 'Shop') : html`<p>No shop set.</p>`;
  return html`
    <div class="qlmr-tn-chips">
      <strong>${hostShop.name}</strong>
      ${hostShop.verified ? pill('Verified by shop', { tone: 'green' }) : html`<span>Pending shop approval</span>`}
      ${mayChange && button('Clear', { size: 'sm', on: on.action('brand-shop-clear') })}
    </div>`;
}

/** Selects the shop that hosts the tournament. */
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
