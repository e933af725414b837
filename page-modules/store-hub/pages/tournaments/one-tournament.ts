/*
 * Draws the page of one tournament: a breadcrumb, then either the embedded console or a card that
 * leads to it elsewhere, then the card for the shop's TVs. The `id` "new" runs through all parts
 * as the case of a tournament that doesn't exist yet. The embedded console reports its moves back,
 * which become navigation in the hub or a reload of the screens.
 */
import { pageEvents } from '#modules/kit/frame/page-events';
import { tournamentConsole } from '#modules/store-hub/embed';
import { link } from '#modules/store-hub/kit/links';
import { btn, card } from '#modules/store-hub/kit/pieces';
import type { StoreVisit } from '#modules/store-hub/store-page';
import type { ConsoleView } from '#modules/tournament-console/console-host';
import { html, type Markup } from '#shared/lib/markup';
import { embedsConsole } from './embeds-console';
import { loadScreens, screensCard } from './screens-card';
import { knownTournament, shopName } from './summary';
import { newTournament } from './tournament-list';

export const pathEvents = pageEvents<StoreVisit>()({
  actions: { back: (_, { nav }) => nav.go('tournaments') },
});

/** Creates a tournament (`id` "new"), or manages one and shows it on the shop's TVs. */
export function oneTournament(visit: StoreVisit, id: string): Markup {
  // The screens card is left out for "new", because there is no tournament yet that a TV could
  // show.
  return html`
    ${drawPath(visit, id)}
    ${embedsConsole(visit) ? drawConsole(visit, id) : drawWayOut(visit, id)}
    ${id !== 'new' && screensCard(visit, id)}`;
}

/**
 * The name falls back to "Tournament" if the tournament isn't known yet or its name is empty. The
 * note for staff needs an explicit `false`, so it stays away while the viewer's role is unknown.
 */
function drawPath(visit: StoreVisit, id: string): Markup {
  const tournament = knownTournament(visit, id);
  const name = id === 'new' ? 'New tournament' : tournament?.name || 'Tournament';
  const separator = html`<span aria-hidden="true">›</span>`;
  return html`
    <div class="qlmr-sh-path" data-key="path">
      <nav aria-label="Breadcrumb">
        <span>${shopName(visit)}</span>
        ${separator}
        <button type="button" class="qlmr-sh-path__back"${pathEvents.action('back')}>Tournaments</button>
        ${separator}
        <b aria-current="page">${name}</b>
      </nav>
      ${
        tournament?.viewerIsOrganizer === false &&
        html`<p class="qlmr-sh-mut">You’re shop staff; the tournament’s organizers run rounds.</p>`
      }
    </div>`;
}

function drawConsole(visit: StoreVisit, id: string): Markup {
  /** Keeps the URL in step with the console, e.g. after a tournament has been created. */
  function follow(view: ConsoleView, next?: string): void {
    // Ignores reports that arrive after the visit has ended, and those for the tournament already
    // open, which would navigate to the same place. When creation reports "console" with `next`
    // "t1", the hub goes from "new" to "t1"; without a `next` it goes to the list.
    if (!visit.alive() || (view === 'console' && next === id)) return;
    if (view !== 'create') visit.nav.go('tournaments', next ? { id: next } : {});
    else if (id !== 'new') visit.nav.go('tournaments', { id: 'new' });
  }
  return tournamentConsole(
    visit,
    id === 'new'
      ? { view: 'create', shopId: visit.shopId, shopName: shopName(visit) }
      : { view: 'console', tournamentId: id },
    follow,
    // The console may have put the tournament on TVs.
    () => id !== 'new' && visit.alive() && void loadScreens(visit),
  );
}

function drawWayOut(visit: StoreVisit, id: string): Markup {
  if (id === 'new') {
    const title = 'New tournament';
    return card(html`<p>Create the tournament from the tournament builder.</p> ${newTournament(visit)}`, {
      title,
    });
  }
  // A host may have no link for the console. The card then shows a plain sentence instead of a
  // button that leads nowhere.
  const href = link(visit.links, 'tournamentConsole', id);
  return card(
    html`
      <p>Run rounds, enter results and manage players from the tournament console.</p>
      ${
        href
          ? btn('Run This Tournament', { kind: 'primary', href })
          : html`<p>Open the tournament console to run it.</p>`
      }`,
    { title: 'Run this tournament' },
  );
}
