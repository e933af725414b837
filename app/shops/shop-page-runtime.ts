/*
 * Fills the `QLMR` namespace with the helpers that shop pages use, then hands back the `shopPage`
 * module found there. The last import has no binding: it is there for its side effect.
 */
import { isEventDisplayable } from '#shared/events/event-lists';
import { installEventTimeHelpers } from '#shared/events/page-module';
import { installModule, qlmrNamespace } from '#shared/lib/qlmr';
import { GLOSSARY } from '#shared/organizer/glossary';
import { fallbackGradient } from '#shared/shops/fallback-gradient';
import { closingSoon, openState } from '#shared/shops/open-state';
import { SHOP_CATEGORY_LABELS } from '#shared/shops/shop-labels';
import { samplePill } from '#shared/shops-ui/shop-page/blocks';
import '#shared/shops-ui/shop-page/shop-page';

/** Installs what public pages of shops find on the `QLMR` namespace, and answers their module. */
export function shopPageRuntime(): unknown {
  installEventTimeHelpers();
  installModule('events', { isEventDisplayable }, { whenPresent: 'merge' });
  installModule(
    'shops',
    { openState, closingSoon, fallbackGradient, SHOP_CATEGORY_LABELS },
    { whenPresent: 'merge' },
  );
  installModule('copy', { GLOSSARY }, { whenPresent: 'merge' });
  // The `|| ''` comes before `String`, so a null pill turns into an empty string and not the text
  // "null".
  const pillHtml = (isSample: unknown) => String(samplePill(isSample) || '');
  installModule('sample', { pillHtml }, { whenPresent: 'add' });
  const { shopPage } = qlmrNamespace();
  // Failing here names the cause at once, where a caller would otherwise receive undefined typed
  // as `unknown`.
  if (!shopPage) {
    throw new Error('shopPageRuntime: @qlmr/shared/shops-ui/shop-page did not register window.QLMR.shopPage');
  }
  return shopPage;
}
