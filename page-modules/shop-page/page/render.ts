/*
 * Draws the whole shop page into a container, and can be called again on the same one. The data is
 * checked first, then what the visitor has entered is stored, the markup replaced, the report
 * restored and the controls bound. This order matters, because replacing the markup discards the
 * old fields and their contents.
 */
import { bind } from '#modules/shop-page/bind';
import { icon } from '#modules/shop-page/blocks';
import { nowOf, type ShopPageOptions } from '#modules/shop-page/options';
import { ShopRecord, ShopTournamentsAnswer } from '#shared/api/shops';
import { ShopSetup } from '#shared/api/store-summary';
import { html } from '#shared/lib/markup';
import { given, optional, read, record } from '#shared/lib/reading';
import { claimSection, keepCode } from './claim';
import { whatIsOn } from './events';
import { hero, ownerBar, shopActions, signInPrompt, statusNotice } from './head';
import { hoursAndInfo } from './info';
import { keepReport, mayReport, reportBlock, showReport } from './report';

const ShopPageData = record({
  shop: given(ShopRecord),
  tournaments: ShopTournamentsAnswer.fields.tournaments,
  /** The progress of a new shop's setup. */
  setup: optional(ShopSetup),
});

/** Set on containers that have already scrolled to the claim section. */
const SCROLLED = 'spClaimScrolled';

export function render(
  container: HTMLElement | null | undefined,
  data: unknown,
  wishes?: ShopPageOptions | null,
): void {
  if (!container) return;
  const options = wishes ?? {};
  const { success, output } = read(ShopPageData, data);
  // Data that can't be read, for example without a shop, empties the container, so an earlier shop
  // doesn't stay visible.
  if (!success) {
    container.replaceChildren();
    return;
  }
  const { shop, tournaments, setup } = output;
  const now = nowOf(options);
  // Any permission at all makes the viewer staff here.
  const isStaff = shop.viewerCan.length > 0;

  // Both must read the old fields before the next statement replaces them.
  keepCode(container, shop.id);
  keepReport(container, shop.id);
  container.innerHTML = html`<div class="sp" data-sp-page="shop">
    ${isStaff && ownerBar(shop, setup, options)}
    ${statusNotice(shop, isStaff)}
    ${hero(shop, now)}
    ${shopActions(shop, options)}
    ${mayReport(shop, options) && reportBlock(options)}
    ${options.signedIn === false && signInPrompt()}
    ${claimSection(shop, options)}
    ${whatIsOn(shop, tournaments, now, options)}
    ${
      options.feed === true &&
      html`<section class="sp-sec" data-sp-block="feed" data-sp-feed-sec><h2 class="sp-sec__head"><span class="sp-sec__icon">${icon('scroll')}</span>Feed</h2><div class="sp-feed" data-sp-feed></div></section>`
    }
    ${hoursAndInfo(shop, options)}
  </div>`.toString();
  showReport(container, shop.id);

  // Scrolls once per container, so later redraws don't pull the visitor back to the claim section.
  if (options.claimMode && !container.dataset[SCROLLED]) {
    container.querySelector('#claim')?.scrollIntoView({ block: 'start' });
    container.dataset[SCROLLED] = '1';
  }
  // Comes after the drawing, so that the new elements exist. The report functions take `shopId`
  // from their options, which is why it is added here.
  bind(container, { ...options, shopId: shop.id });
}
