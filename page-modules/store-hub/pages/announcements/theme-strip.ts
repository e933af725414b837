/*
 * Shows how the announcement being written would look in each screen theme. It draws from
 * `draftModel`, which `news` derives from the shop's current content and the open draft, and
 * changes neither. If the content failed to load, a button requests it again.
 */
import { pageEvents } from '#modules/kit/frame/page-events';
import { failed } from '#modules/kit/pieces/notices';
import { card, skeleton } from '#modules/store-hub/kit/pieces';
import { layoutsOf, screenThemes } from '#modules/store-hub/pages/screens/design-tables';
import { preview } from '#modules/store-hub/pages/screens/previews';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { html, type Markup } from '#shared/lib/markup';
import { loadModel, news } from './news';

/**
 * `loadModel` also rebuilds the draft's preview once the content has arrived, so a successful
 * retry fills the strip without another step.
 */
const on = pageEvents<StoreVisit>()({ actions: { 'load-model': (_, visit) => loadModel(visit) } });

export const themeEvents = on;

/** The first layout of a theme with announcements in its main area. */
function announcementLayoutFor(theme: string) {
  // Only the first block of area `a` counts. A theme whose layouts all start with something else,
  // or that has no layouts, is shown in layout 'A'.
  return layoutsOf(theme).find(({ areas }) => areas.a?.[0] === 'announcement_feed')?.layout ?? 'A';
}

/** Previews of the draft in several themes. */
export function themeStrip(visit: StoreVisit): Markup {
  // `draftModel` is null if the content isn't loaded, but also if no draft is open, so the
  // skeleton covers both cases.
  const { model, draftModel } = news(visit);
  return card(
    draftModel
      ? html`
          <p class="qlmr-sh-mut">
            Your draft at the top of the announcement area. Layouts shown put announcements up front.
          </p>
          <div class="qlmr-sh-themes">
            ${screenThemes().map(
              ({ id, name }) => html`
                <figure data-key="${id}">
                  ${preview(visit, draftModel, { theme: id, layout: announcementLayoutFor(id), orientation: 'landscape' })}
                  <figcaption class="qlmr-sh-mut">${name}</figcaption>
                </figure>`,
            )}
          </div>`
      : model === 'failed'
        ? failed('The preview could not be loaded.', on.action('load-model'), 'Try Again')
        : skeleton(3),
    { title: 'How it looks on each theme', key: 'themes' },
  );
}
