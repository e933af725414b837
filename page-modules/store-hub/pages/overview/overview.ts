/*
 * Composes the shop's overview from its cards and connects their events and loading. `load` fills
 * the shared state with the summary and the screens, `draw` reads that state, and `loadPreviews`
 * follows each redraw to request missing previews.
 */
import { pageEvents } from '#modules/kit/frame/page-events';
import { btn, card, skeleton } from '#modules/store-hub/kit/pieces';
import type { StorePage, StoreVisit } from '#modules/store-hub/store-page';
import { html, type Markup } from '#shared/lib/markup';
import { greeting } from './greeting';
import { liveTournament } from './live-tournament';
import { needsCard } from './needs-card';
import { wayEvents } from './ov-go';
import { found, loadOverviewScreens, loadOverviewSummary, loadPreviews } from './overview-state';
import { screenEvents, screensCard } from './screens-card';
import { setupCard, setupEvents } from './setup-card';
import { upcomingEvents } from './upcoming-events';
import './overview.css';

const on = pageEvents<StoreVisit>()({
  actions: { 'ov-retry': (_, visit) => loadOverviewSummary(visit) },
});

/** Today's events and open tasks of the shop. */
export const overviewPage: StorePage = {
  draw(visit) {
    const { summary } = found(visit);
    // A string is a loading state, not data. Cards that need the summary are skipped then, while
    // the greeting, the screens and the upcoming events are drawn regardless.
    const known = typeof summary === 'string' ? null : summary;
    return html`
      ${greeting(visit)}
      ${known ? liveTournament(visit, known) : summary === 'failed' ? drawFailure() : skeleton(3)}
      ${screensCard(visit)}
      ${known && needsCard(visit, known)}
      ${upcomingEvents(visit)}
      ${known && setupCard(visit, known)}`;
  },
  on: [on, wayEvents, screenEvents, setupEvents],
  // Both run at the same time and record their own failures, so one part can fail while the other
  // is shown.
  load: (visit) => Promise.all([loadOverviewSummary(visit), loadOverviewScreens(visit)]),
  afterDraw: loadPreviews,
};

/**
 * The retry sets the summary back to "loading", so a skeleton replaces this card until the answer
 * arrives.
 */
function drawFailure(): Markup {
  const retry = btn('Try Again', { kind: 'primary', on: on.action('ov-retry') });
  return card('We could not load the shop summary.', { title: 'Summary unavailable', actionsHtml: retry });
}
