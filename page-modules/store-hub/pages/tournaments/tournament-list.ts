/*
 * Draws a shop's tournaments as rows under tabs, below a header and an embedded section for venue
 * requests. Drawing sends no request for the list: it reads the state behind `known(visit)`, which
 * `loadSummary` fills, and shows a failure card, a skeleton or the rows accordingly. The events
 * change that same state, remember the chosen tab or navigate to a single tournament. A change in
 * the embedded section drops the cached summary and loads it again, so that the rows follow.
 */
import { entryText, seatsText, whenText } from '#modules/kit/frame/event-words';
import { kept } from '#modules/kit/frame/kept';
import { library } from '#modules/kit/frame/libraries';
import { pageEvents } from '#modules/kit/frame/page-events';
import { term } from '#modules/kit/frame/term';
import { failed } from '#modules/kit/pieces/notices';
import { row } from '#modules/kit/pieces/row';
import { hubSection } from '#modules/store-hub/embed';
import { link } from '#modules/store-hub/kit/links';
import { btn, card, empty, pageHead, pill, skeleton, tabs } from '#modules/store-hub/kit/pieces';
import { can } from '#modules/store-hub/kit/rights';
import type { StoreVisit } from '#modules/store-hub/store-page';
import type { StoreSummary, StoreTournament } from '#shared/api/store-summary';
import { html, type Markup } from '#shared/lib/markup';
import { countText } from '#shared/lib/texts';
import { shopTimeZone } from '#shared/times/zones';
import { embedsConsole } from './embeds-console';
import { known, loadSummary } from './summary';

/**
 * The order counts twice: the tabs are drawn in it, and `drawList` opens the first one that has
 * tournaments. `nothing` is the text for an empty tab.
 */
const TABS = [
  { id: 'live', label: 'Live', nothing: 'No tournament is running right now.' },
  { id: 'upcoming', label: 'Upcoming', nothing: 'No upcoming tournaments.' },
  { id: 'past', label: 'Past', nothing: 'No past tournaments yet.' },
] as const;

type Tab = (typeof TABS)[number]['id'];

/**
 * Any status without a case of its own counts as upcoming, for example 'registration'.
 */
function tournamentTab({ status }: StoreTournament): Tab {
  if (status === 'active') return 'live';
  return status === 'complete' || status === 'cancelled' ? 'past' : 'upcoming';
}

/**
 * Null until a loaded list is drawn or the viewer picks a tab.
 */
const chosen = kept((_: StoreVisit) => ({ tab: null as Tab | null }));

export const listEvents = pageEvents<StoreVisit>()({
  actions: {
    tab({ tab }: { tab: Tab }, visit) {
      chosen(visit).tab = tab;
    },
    open: ({ id }: { id: string }, { nav }) => nav.go('tournaments', { id }),
    'new-tournament': (_, { nav }) => nav.go('tournaments', { id: 'new' }),
    retry(_, visit) {
      // With both fields cleared, `drawList` shows the skeleton again instead of the failure card
      // while the new request runs.
      Object.assign(known(visit), { summary: null, hasFailed: false });
      visit.cache.invalidate('summary');
      return loadSummary(visit);
    },
  },
});

/** The tournaments at the shop, and requests to hold one there. */
export function tournamentList(visit: StoreVisit): Markup {
  // Without this right a viewer still gets the list, but neither the button nor the venue
  // requests.
  const mayReview = can(visit.viewerCan, 'tournamentTag.review');
  const intro = 'Run rounds, approve venue requests and put results on your screens.';
  return html`
    ${pageHead('Tournaments', intro, mayReview && newTournament(visit))}
    ${mayReview && venueRequests(visit)}
    ${drawList(visit)}`;
}

/**
 * The button opens the page with the id 'new' where the console can be embedded, and otherwise
 * links to the host's address. False if there is no such address, which leaves the button out.
 */
export function newTournament(visit: StoreVisit): Markup | false {
  const look = { kind: 'primary', icon: 'plus' } as const;
  if (embedsConsole(visit))
    return btn('New Tournament', { ...look, on: listEvents.action('new-tournament') });
  const href = link(visit.links, 'tournamentCreate', visit.shopId);
  return href !== '' && btn('New Tournament', { ...look, href });
}

function venueRequests(visit: StoreVisit): Markup | false {
  if (!library('organizerHub').mountSection) return false;
  return hubSection(visit, {
    tab: 'shop',
    view: 'venues',
    onChange() {
      // This must come first: `loadSummary` returns early while a successful answer is cached. It
      // also runs after the page was closed, so that other pages don't reuse the outdated answer.
      visit.cache.invalidate('summary');
      if (visit.alive()) void loadSummary(visit);
    },
    unavailable: { text: null },
    navigate() {},
    onLeave() {},
  });
}

function drawList(visit: StoreVisit): Markup {
  const { summary, hasFailed } = known(visit);
  // Checked before `summary`, because `loadSummary` keeps the previous summary when a reload
  // fails.
  if (hasFailed) {
    return card(failed("We couldn't load your tournaments.", listEvents.action('retry'), 'Try Again'), {
      key: 'list',
    });
  }
  if (!summary) return card(skeleton(4), { key: 'list' });

  const all = TABS.map((tab) => ({
    ...tab,
    tournaments: summary.tournaments.filter((tournament) => tournamentTab(tournament) === tab.id),
  }));
  // By now the summary is loaded, so the default tab rests on real counts: with 0 live, 1 upcoming
  // and 2 past tournaments it is 'upcoming'.
  const own = chosen(visit);
  // Set only once, so that the tab stays open when its last tournament moves to another one.
  own.tab ??= all.find(({ tournaments }) => tournaments.length > 0)?.id ?? 'live';
  const { tournaments = [], nothing } = all.find(({ id }) => id === own.tab) ?? {};
  return html`
    ${tabs(
      all.map(({ id, label, tournaments: { length } }) => ({ id, label, count: length })),
      own.tab,
      { on: (tab) => listEvents.action('tab', { tab }), label: 'Tournaments' },
    )}
    ${card(
      tournaments.length > 0
        ? tournaments.map((tournament) => drawTournament(tournament, summary.shop))
        : empty(nothing),
      { isFlush: true, key: 'list' },
    )}`;
}

function drawTournament(tournament: StoreTournament, shop: StoreSummary['shop']): Markup {
  const { id, name, status, tag, startsAt, players, round, rounds, entryType, onScreens } = tournament;
  const { entryFeeCents: cents } = tournament;
  // Parts without a value become false or empty and are filtered out below. Round 3 of 3 gives
  // "Round 3/3", and just "Round 3" if the total is unknown.
  const meta = [
    whenText(startsAt, null, shopTimeZone(shop), 'short') || 'Date to be set',
    players !== undefined && seatsText(players),
    round !== undefined && `Round ${round}${rounds === undefined ? '' : `/${rounds}`}`,
  ];
  // Only a missing fee becomes null; a fee of 0 cents is still passed on.
  const entry = entryText({ entryType, entryFee: cents === undefined ? null : { cents } });
  return row({
    key: id,
    title: name || 'Tournament',
    meta: meta.filter(Boolean).join(' · '),
    badges: html`
      ${entry && pill(entryType === 'paid' ? 'warn' : '', entry)}
      ${status === 'active' && pill('live', 'Live')}
      ${status === 'cancelled' && pill('off', 'Cancelled')}
      ${tag === 'pending' && pill('warn', term('statusAwaiting'))}
      ${onScreens > 0 && pill('online', `On ${countText(onScreens, 'screen')}`)}`,
    action: btn('Open', { kind: 'accent', small: true, on: listEvents.action('open', { id }) }),
  });
}
