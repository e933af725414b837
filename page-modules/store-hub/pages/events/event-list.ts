/*
 * Draws the tabbed list of a shop's events and remembers the open tab for the visit. The page
 * calls loadTab on loading and openTab when the URL parameters name a tab; past events and drafts
 * are fetched only when their tab is opened, and their state decides whether a request is needed.
 * Each draw reads the shared event state, works out which tabs the viewer gets, and then draws the
 * content of a single one.
 */
import { whenText } from '#modules/kit/frame/event-words';
import { kept } from '#modules/kit/frame/kept';
import { pageEvents } from '#modules/kit/frame/page-events';
import { term } from '#modules/kit/frame/term';
import { failed } from '#modules/kit/pieces/notices';
import { row } from '#modules/kit/pieces/row';
import { icon } from '#modules/store-hub/kit/icons';
import { btn, card, empty, pageHead, skeleton, tabs } from '#modules/store-hub/kit/pieces';
import { can } from '#modules/store-hub/kit/rights';
import type { StoreVisit } from '#modules/store-hub/store-page';
import type { EventSeries } from '#shared/api/event-series';
import { DAY_MS } from '#shared/lib/dates';
import { html, type Markup } from '#shared/lib/markup';
import { serviceNow } from '#shared/lib/now';
import { isOneOf } from '#shared/lib/records';
import { shopTimeZone } from '#shared/times/zones';
import { drafts, drawDrafts, loadDrafts } from './drafts';
import { editorButton } from './editor-button';
import { drawEvent } from './event-row';
import { datesOfSeries, repetitionText } from './series-dates';
import { known, type ListedEvent, loadPast, loadSeries, pastEvents, upcomingEvents } from './shop-events';
import './events.css';

/**
 * Exists at run time so that isOneOf can check the URL parameter against it; EventTab is derived
 * from it, so the two can't drift apart.
 */
export const EVENT_TABS = ['upcoming', 'past', 'series', 'drafts'] as const;
export type EventTab = (typeof EVENT_TABS)[number];

/**
 * The `tab` parameter counts only without an id, because with an id it selects the view of the
 * editor, as in "registrations". An unknown value gives 'upcoming'.
 */
const list = kept(({ params: { id, tab } }: StoreVisit) => ({
  tab: (!id && isOneOf(EVENT_TABS, tab) ? tab : 'upcoming') as EventTab,
}));

const on = pageEvents<StoreVisit>()({
  actions: {
    'event-tab': ({ tab }: { tab: EventTab }, visit) => openTab(visit, tab),
    'create-event': (_, { nav }) => nav.setParams({ id: 'new' }),
    'load-past': (_, visit) => loadPast(visit),
    'load-series'(_, visit) {
      // Null brings back the skeleton in place of the failure notice while the series are loaded
      // again.
      known(visit).series = null;
      return loadSeries(visit);
    },
  },
});

export const eventListEvents = on;

export function openTab(visit: StoreVisit, tab: EventTab): void {
  // Must be stored before loadTab is called, which reads the tab from this state and not from an
  // argument.
  list(visit).tab = tab;
  void loadTab(visit);
}

/** Loads the data that only the open tab needs. */
export async function loadTab(visit: StoreVisit): Promise<void> {
  const { tab } = list(visit);
  // Only the untouched states 'idle' and null start a request here, so switching back and forth
  // doesn't load twice. After a failure the state is neither, and it takes the "Try Again" button
  // to load again.
  if (tab === 'past' && known(visit).past.state === 'idle') await loadPast(visit);
  if (tab === 'drafts' && drafts(visit).list === null) await loadDrafts(visit);
}

export function drawEventList(visit: StoreVisit): Markup {
  // Read once per draw, so that the count in the tab and all rows judge the events by the same
  // moment.
  const now = serviceNow();
  const mayCreate = can(visit.viewerCan, 'event.create');
  const { past, series } = known(visit);
  const { list: draftList } = drafts(visit);
  const upcoming = upcomingEvents(visit, now);
  // Series and drafts get a count only once their list is an array; otherwise loading or a failure
  // would look like 0. Past events come in pages, so their tab has no total.
  const shownTabs = [
    { id: 'upcoming' as const, label: 'Upcoming', count: upcoming.length },
    ...(past.state === 'hidden' ? [] : [{ id: 'past' as const, label: 'Past' }]),
    { id: 'series' as const, label: 'Series', count: Array.isArray(series) ? series.length : undefined },
    ...(mayCreate
      ? [
          {
            id: 'drafts' as const,
            label: term('drafts'),
            count: Array.isArray(draftList) ? draftList.length : undefined,
          },
        ]
      : []),
  ];
  // The remembered tab may not be on offer, such as 'past' once its state is 'hidden', or 'drafts'
  // without the right to create events. Upcoming events are drawn then, but the remembered choice
  // isn't changed.
  const tab = shownTabs.find(({ id }) => id === list(visit).tab)?.id ?? 'upcoming';
  // Functions instead of finished markup, so that only the open tab's content is drawn.
  const content = {
    upcoming: () => drawUpcoming(visit, upcoming, now),
    past: () => drawPast(visit, now),
    series: () => drawSeries(visit, now),
    drafts: () => drawDrafts(visit),
  }[tab];
  return html`
    ${pageHead(
      'Events',
      'Everything on your shop calendar.',
      mayCreate &&
        editorButton(visit, undefined, 'Create Event', {
          kind: 'primary',
          icon: 'plus',
          on: on.action('create-event'),
        }),
    )}
    ${tabs(shownTabs, tab, { on: (tab) => on.action('event-tab', { tab }), label: 'Events' })}
    ${card(content(), { isFlush: true, key: `events ${tab}` })}`;
}

function drawUpcoming(visit: StoreVisit, events: readonly ListedEvent[], now: number): Markup {
  if (events.length === 0) return empty('No upcoming events. Create one to get players in the door.');
  return html`${events.map((event) => drawEvent(visit, event, now))}`;
}

function drawPast(visit: StoreVisit, now: number): Markup {
  const { state, cursor, pages } = known(visit).past;
  const events = pastEvents(visit);
  // 'idle' counts as waiting, since otherwise the failure notice would show before the first
  // request has even begun.
  const isWaiting = state === 'loading' || state === 'idle';
  // With no page loaded, a failure takes up the whole tab. Once there is a page, its events stay
  // and the failure is a notice below them, replacing "Load More"; both buttons run the same
  // action.
  if (pages === 0) {
    return isWaiting
      ? skeleton(3)
      : failed("We couldn't load past events.", on.action('load-past'), 'Try Again');
  }
  if (events.length === 0) return empty('No past events yet.');
  return html`
    ${events.map((event) => drawEvent(visit, event, now, true))}
    ${state === 'error' && failed('We couldn’t load more events.', on.action('load-past'), 'Try Again')}
    ${
      state !== 'error' &&
      cursor &&
      html`
        <div class="qlmr-sh-more" data-key="more">
          ${btn('Load More', { on: on.action('load-past'), disabled: isWaiting })}
        </div>`
    }`;
}

function drawSeries(visit: StoreVisit, now: number): Markup {
  const { series } = known(visit);
  if (series === null) return skeleton(3);
  if (series === 'failed') {
    return failed("We couldn't load your recurring events.", on.action('load-series'), 'Try Again');
  }
  if (series.length === 0) return empty('No recurring events yet.');
  return html`
    ${series.map((one) => drawOneSeries(visit, one, now))}
    <p class="qlmr-sh-notices qlmr-sh-mut">
      Recurring events create their dates automatically. Each date is an ordinary event you can edit above.
    </p>`;
}

/** A next date later than this isn't shown. */
const NEXT_WITHIN_MS = 120 * DAY_MS;

function drawOneSeries({ shop }: StoreVisit, series: EventSeries, now: number): Markup {
  // Takes the first date in the order in which datesOfSeries returns them. A series whose next
  // date is 130 days away reads "No upcoming date", as does one without a rule or a shop without a
  // time zone, for which the result is empty.
  const [next] = datesOfSeries(series, shop, [now, now + NEXT_WITHIN_MS]);
  return row({
    key: series.id,
    icon: icon('calendar'),
    title: series.template.title || 'Recurring event',
    meta: repetitionText(series),
    right: next ? `Next: ${whenText(next, null, shopTimeZone(shop), 'short')}` : 'No upcoming date',
  });
}
