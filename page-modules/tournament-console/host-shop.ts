/*
 * Draws a shop search field with buttons for the shops found, and carries out the search. Typing
 * stores the text in `search` and schedules `findShops`, which writes its results into the same
 * object for `drawShopSearch` to show. Picking a shop empties the search and hands the shop to the
 * caller's `pick`, so the caller decides what the choice changes.
 */
import { type ApiResult, broughtBy } from '#modules/kit/frame/host-api';
import { pageEvents } from '#modules/kit/frame/page-events';
import type { PageFrame } from '#modules/kit/frame/page-frame';
import { button } from '#modules/kit/pieces/button';
import { searchField } from '#modules/kit/pieces/fields';
import { errorText } from '#shared/api/refusal';
import { html, type Markup } from '#shared/lib/markup';
import { id, list, type Read, record, text } from '#shared/lib/reading';
import type { Console } from './console';

const FoundShops = record({ shops: list(record({ id, name: text })) });
export type FoundShop = Read<typeof FoundShops>['shops'][number];

/** The search for the shop that hosts the tournament. */
export interface ShopSearch {
  /** Where the search is shown. Part of the names of its controls, which scripts of the host use. */
  place: 'builder' | 'brand';
  readonly console: Console;
  readonly frame: PageFrame;
  search: { shopQuery: string; shopResults: readonly FoundShop[] };
  pick(shop: FoundShop): unknown;
}

/**
 * The search is emptied before `pick` runs, so whatever `pick` draws no longer shows the old
 * results.
 */
function pickShop({ id, name }: FoundShop, { search, pick }: ShopSearch) {
  Object.assign(search, { shopQuery: '', shopResults: [] });
  return pick({ id, name });
}

/**
 * `drawShopSearch` builds the action name from `place`, such as `brand-shop-pick` for `brand`, so
 * a new place needs its own entry here.
 */
const on = pageEvents<ShopSearch>()({
  actions: { 'builder-shop-pick': pickShop, 'brand-shop-pick': pickShop },
  inputs: {
    'shop-search'({ value }, shopSearch) {
      shopSearch.search.shopQuery = value;
      // `findShops` reads the query when it runs, not when it is scheduled, so a delayed search
      // uses the latest text.
      shopSearch.frame.whenQuiet('shops', () => findShops(shopSearch));
    },
  },
});

export const shopSearchEvents = on;

async function findShops({ console, frame, search }: ShopSearch): Promise<void> {
  const words = search.shopQuery.trim();
  // A blank query clears the results without a request.
  if (words === '') {
    search.shopResults = [];
    return;
  }
  const path = `/shops?q=${encodeURIComponent(words)}&pageSize=6`;
  const answer = await frame.ask(console.host.api('GET', path), 'shops');
  // Without an answer the previous results stay, while an answer that holds no shops empties them.
  if (answer) search.shopResults = broughtBy(answer, FoundShops)?.shops ?? [];
}

export function drawShopSearch(
  { place, search: { shopQuery, shopResults } }: ShopSearch,
  id: string,
  label: string,
): Markup {
  return html`
    <div class="qlmr-field" data-key="shop-search">
      <label class="qlmr-field__label" for="${id}">${label}</label>
      ${searchField({
        name: 'shop',
        id,
        label,
        value: shopQuery,
        on: on.input('shop-search'),
        control: {
          placeholder: 'Search shops…',
          'data-field': place === 'brand' ? 'brandShopSearch' : 'shopSearch',
        },
      })}
      ${
        shopQuery.trim() !== '' &&
        shopResults.length > 0 &&
        html`
          <div class="qlmr-tn-chips">
            ${shopResults.map((shop) => button(shop.name, { size: 'sm', on: on.action(`${place}-shop-pick`, shop) }))}
          </div>`
      }
    </div>`;
}

/** The error text if the service refuses the shop. */
export function hostShopRefusal({ data }: ApiResult): string {
  return errorText(data, 'Could not set the hosted-at shop.');
}
