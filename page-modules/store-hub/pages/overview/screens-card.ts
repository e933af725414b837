/*
 * Draws the overview's card of TV previews, from the loading skeleton to the finished thumbnails.
 * It sends no requests while drawing: screens come from the overview state and preview models from
 * the cache. `loadPreviews` fills that cache after a redraw and redraws on success, so a thumbnail
 * gets its model in a later pass.
 */
import { broughtBy } from '#modules/kit/frame/host-api';
import { pageEvents } from '#modules/kit/frame/page-events';
import { failed } from '#modules/kit/pieces/notices';
import { displayThumb } from '#modules/store-hub/kit/display-thumb';
import { btn, card, empty, screenStatusPill, skeleton } from '#modules/store-hub/kit/pieces';
import { can } from '#modules/store-hub/kit/rights';
import { findLayout } from '#modules/store-hub/pages/screens/design-tables';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { DisplayModel } from '#shared/api/display-model';
import type { ScreenRecord } from '#shared/api/screens';
import { html, type Markup } from '#shared/lib/markup';
import { capitalize } from '#shared/lib/texts';
import { ovGo } from './ov-go';
import { found, loadOverviewScreens, previewKey, SCREENS_SHOWN, shownScreens } from './overview-state';

export const screenEvents = pageEvents<StoreVisit>()({
  actions: { 'ov-retry-screens': (_, visit) => loadOverviewScreens(visit) },
});

/** Previews of the shop's TVs. */
export function screensCard(visit: StoreVisit): Markup | false {
  const shown = shownScreens(visit);
  // The second number is the card's limit, not the number of TVs: a shop with five gets "4 of 4".
  // Without screens to show, both the numbers and the button are left out.
  const title = shown.length > 0 ? `Your screens · ${shown.length} of ${SCREENS_SHOWN}` : 'Your screens';
  const actionsHtml = shown.length > 0 && btn('Manage Screens →', { small: true, on: ovGo('screens') });
  // Without this right `loadOverviewScreens` returns early and the state stays "loading", so the
  // card would show its skeleton forever.
  return (
    can(visit.viewerCan, 'screens.manage') && card(drawScreens(visit), { title, actionsHtml, key: 'screens' })
  );
}

function drawScreens(visit: StoreVisit): Markup {
  // The two strings have to be handled first; after them TypeScript knows that `screens` is an
  // array.
  const { screens } = found(visit);
  if (screens === 'loading') return skeleton(3);
  if (screens === 'failed') {
    return failed('Couldn’t load screens.', screenEvents.action('ov-retry-screens'), 'Try Again');
  }
  if (screens.length === 0) {
    const pair = btn('Pair Your First TV', { kind: 'primary', on: ovGo('screens') });
    return empty('No TV is paired yet. Pair one to show your events and tournaments in the shop.', {
      actionHtml: pair,
    });
  }
  return html`<div class="qlmr-sh-tvs">${shownScreens(visit).map((screen) => drawScreen(visit, screen))}</div>`;
}

function drawScreen({ cache }: StoreVisit, screen: ScreenRecord): Markup {
  const { id, name, theme, layout } = screen;
  // Undefined until the preview has been requested and answered. The thumbnail then gets just the
  // screen's own record.
  const preview = cache.get(previewKey(id));
  // Theme "cork" with layout 2 starts "Cork · Layout 2", followed by the layout's name if
  // `findLayout` knows it.
  const caption = [capitalize(theme), `Layout ${layout}`, findLayout(theme, layout)?.name];
  return html`
    <figure class="qlmr-sh-tv" data-key="${id}" data-ov-thumb="${id}">
      ${displayThumb(preview && broughtBy(preview, DisplayModel), screen)}
      <figcaption>
        <b>${name}</b> ${screenStatusPill(screen)}
        <span class="qlmr-sh-mut">${caption.filter(Boolean).join(' · ')}</span>
      </figcaption>
    </figure>`;
}
