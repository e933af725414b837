/*
 * Adds the event helpers, shop state functions, category labels, glossary and sample pill to the
 * shared modules, then asks `pageModule` for `shopPage`. The message passed along names the
 * registration that is missing if there is none.
 */
import { pillHtml } from '#modules/shop-page/sample-pill';
import { isEventDisplayable } from '#shared/events/event-lists';
import { installEventTimeHelpers } from '#shared/events/page-module';
import { installModule } from '#shared/lib/qlmr';
import { GLOSSARY } from '#shared/organizer/glossary';
import { fallbackGradient } from '#shared/shops/fallback-gradient';
import { closingSoon, openState } from '#shared/shops/open-state';
import { SHOP_CATEGORY_LABELS } from '#shared/shops/shop-labels';
import { pageModule } from './page-module';

/** Installs the libraries of shop cards and shop pages and returns the module that renders them. */
export function shopPageRuntime() {
  installEventTimeHelpers();
  installModule('events', { isEventDisplayable }, 'merge');
  // The store hub also installs into `shops`, with `shopStatusNotice`, so neither may displace the
  // other's entries.
  installModule('shops', { openState, closingSoon, fallbackGradient, SHOP_CATEGORY_LABELS }, 'merge');
  installModule('copy', { GLOSSARY }, 'merge');
  installModule('sample', { pillHtml }, 'keep');
  return pageModule(
    'shopPage',
    'shopPageRuntime: @qlmr/shared/shops-ui/shop-page did not register window.QLMR.shopPage',
  );
}
