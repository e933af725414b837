/*
 * Shows the events of all shops as a list, a map or a month calendar, from one set of search text,
 * filters and place. These are gathered into `wanted`, whose JSON serves as the key of the
 * requests and of the state that has to reset with a new search. The list and the map share one
 * request and the calendar has another, and just one of the two has a key at a time. Changed
 * favorites are laid over whichever answer is there.
 */
import { useMemo, useState } from 'react';
import { storedValue } from '#modules/kit/device/stored-value';
import { calendarMonthShift } from '#shared/events/calendar';
import { serviceNow } from '#shared/lib/now';
import { countText } from '#shared/lib/texts';
import { groupEventsByShop } from '#shared/shops/event-map';
import { isUsZip } from '#shared/shops/us-zip';
import { fetchStaffShops } from '../../core/api/shop-staff';
import { useAnswer } from '../../core/async/use-answer';
import { PageBanner } from '../../core/kit/banner/page-banner';
import { GoButton } from '../../core/kit/buttons/go-button';
import { Panel } from '../../core/kit/layout/panel';
import { EmptyState } from '../../core/kit/notices/empty-state';
import { FailedState } from '../../core/kit/notices/failed-state';
import { LoadedList } from '../../core/kit/notices/loaded-list';
import { Skeleton } from '../../core/kit/notices/skeleton';
import { useAuthStore } from '../../core/session/auth-store';
import { effectiveEventSort, eventDistanceLimit } from '../../play/arena/local-area';
import { MapPanel } from '../directory/map-panel';
import { Pager } from '../directory/pager';
import { useAreaCenter } from '../directory/use-area-center';
import { usePosition } from '../directory/use-position';
import { ZipSortChip } from '../directory/zip-sort-chip';
import { useMapsEnabled } from '../use-maps-enabled';
import { useSearchText } from '../use-search-text';
import { useStateOf } from '../use-state-of';
import { EventCard } from './event-card';
import { EventFilters, type EventFilterValue, type EventView, NO_EVENT_FILTERS } from './event-filters';
import { findEvents, findMonth } from './event-search';
import { EventsCalendar, Unplaced } from './events-calendar';
import { MyTournamentsStrip } from './my-tournaments-strip';
import { useFavorites } from './use-favorites';
import './events-directory.css';

/**
 * Stored text that isn't a ZIP code reads as an empty string. An empty ZIP is formatted as null,
 * which removes the entry instead of storing a blank one.
 */
const storedZip = storedValue<string>('player', 'qv_events_zip', {
  parse: (text) => (text && isUsZip(text) ? text : ''),
  format: (zip) => zip || null,
});

/** The map view isn't stored because it is slow to load. "grid" is what older versions stored for the calendar. */
const storedView = storedValue<EventView>('device', 'qv_events_view', {
  parse: (text) => (text === 'calendar' || text === 'grid' ? 'calendar' : 'list'),
  format: (view) => view,
});

/** The events of all shops. */
export function EventsDirectoryPage() {
  const hasMaps = useMapsEnabled();
  const [view, setView] = useState<EventView>(storedView.read);
  // `searchText` is what the box shows, and `sought` is the text that the requests use. The two
  // can differ for a while, so search keys are built from `sought` alone.
  const { text: searchText, sought, ...searchBox } = useSearchText(storedZip.read);
  const [chosen, setChosen] = useState<EventFilterValue>(NO_EVENT_FILTERS);
  const [offset, setOffset] = useState(0);
  const position = usePosition();

  const isCalendar = view === 'calendar';
  const zip = isUsZip(sought.trim()) ? sought.trim() : '';
  // Also counts a ZIP code that is in the box but not yet in `sought`.
  const isZip = zip !== '' || isUsZip(searchText.trim());
  const area = useAreaCenter(position.coords !== null || isZip);
  // The player's position wins over the center of the ZIP area. With neither, `origin` is null,
  // and the distance limit and the sort order are worked out without a place.
  const origin = position.coords ?? area.center;
  const hasOrigin = origin !== null;
  const radius = eventDistanceLimit({ distance: chosen.distance, isCalendar, hasOrigin });
  const sort = effectiveEventSort(chosen.sort, hasOrigin);
  const { game, type, datePreset } = chosen;
  // A ZIP code replaces the free text instead of joining it: " 60614 " gives an empty `q` and the
  // zip "60614", while "chess" gives the `q` "chess" and an empty zip.
  const wanted = { q: zip ? '' : sought, zip, game, type, origin, radius };

  // A new search starts on page 1, and each month without an open day.
  const search = JSON.stringify([wanted, datePreset, sort]);
  const [page, setPage] = useStateOf<number>(search, 1);
  // The date preset and the sort order are left out because the month request doesn't use them, so
  // changing them neither reloads the month nor closes the open day. The key is null outside the
  // calendar.
  const monthSearch = isCalendar ? JSON.stringify([wanted, offset]) : null;
  const [openedDay, setOpenedDay] = useStateOf<string | null>(`${monthSearch}`, null);
  // The page is added to the key here, so that turning the page loads again while the search stays
  // the same.
  const list = useAnswer(isCalendar ? null : `${search} ${page}`, (signal) =>
    findEvents(wanted, { page, datePreset, isByDate: sort === 'date' }, signal),
  );
  // `offset` counts months from the current one by the service's clock: 0 is this month, 1 the
  // next.
  const month = useAnswer(monthSearch, (signal) =>
    findMonth(wanted, calendarMonthShift(new Date(serviceNow()), offset), signal),
  );

  // Must get the answer object itself, because `useFavorites` ties its changes to that object. A
  // copy made on each render would not keep them.
  const favorites = useFavorites(list.answer ?? month.answer);

  // Decides whether clearing is offered and which text an empty list shows. A ZIP code counts
  // through `sought`. The date preset doesn't count in the calendar, where the month sets the
  // dates.
  const isFiltered =
    [sought, game, type, chosen.distance].some(Boolean) ||
    position.coords !== null ||
    (!isCalendar && datePreset !== 'all');

  // Runs on each edit, so the stored ZIP follows the box: "60614" is stored, and deleting its last
  // digit removes it again.
  function enter(text: string) {
    searchBox.setText(text);
    storedZip.write(isUsZip(text.trim()) ? text.trim() : '');
  }
  function show(next: EventView) {
    if (next !== 'map') storedView.write(next);
    setView(next);
  }
  // Resets whatever `isFiltered` looks at, and also the stored ZIP, the open day and the area. The
  // view and the month offset stay, so a player in the calendar remains on the same month. The
  // page needs no reset of its own, as it starts over when the search key changes.
  function clear() {
    searchBox.clear();
    storedZip.write('');
    setChosen(NO_EVENT_FILTERS);
    setOpenedDay(null);
    position.forget();
    area.dismiss();
  }

  // Memoized, because `MapPanel` posts every new array to the map.
  const shopPins = useMemo(() => groupEventsByShop(list.answer?.events ?? []), [list.answer]);
  // `events` stays null until there is an answer, which `LoadedList` needs to tell loading from an
  // empty list. `pageSize` falls back to 20 if the answer has none. The pager rounds up, so 45
  // events make 3 pages, and it divides by at least 1, so a size of 0 can't give an infinite
  // count.
  const { events = null, total = 0, pageSize = 20, excludedNoCoords = 0 } = list.answer ?? {};
  // Both requests share this notice, but each passes its own `retry`, so the button repeats the
  // one that failed.
  const failed = (retry: () => void) => (
    <FailedState onRetry={retry} retryLabel="Retry">
      Something went wrong loading events.
    </FailedState>
  );
  return (
    <div className="qlmr-page" data-pillar="colosseum">
      <PageBanner
        pillar="colosseum"
        eyebrow="The Colosseum"
        title={
          <>
            FIND <span className="qlmr-banner__accent">EVENTS</span>
          </>
        }
        subtitle="Find events across every shop, near you or anywhere."
        actions={<SubmitEvent />}
      />
      <MyTournamentsStrip />
      <EventFilters
        text={searchText}
        onText={enter}
        value={chosen}
        onChange={(changes) => setChosen((now) => ({ ...now, ...changes }))}
        view={view}
        onView={show}
        hasMaps={hasMaps}
        position={position}
        hasOrigin={hasOrigin}
        radius={radius}
        sort={sort}
        isFiltered={isFiltered}
        onClear={clear}
      />
      {area.center && !isCalendar && <ZipSortChip isSorted={sort === 'distance'} onClear={area.dismiss} />}
      {area.center && isCalendar && (
        <p>
          <button type="button" className="qlmr-btn qlmr-btn--sm" aria-pressed onClick={area.dismiss}>
            {radius === null ? 'Near your ZIP' : `Within ${radius} miles of your ZIP`} ✕
          </button>
        </p>
      )}
      {isCalendar ? (
        month.hasFailed ? (
          failed(month.retry)
        ) : (
          <EventsCalendar
            offset={offset}
            onOffsetChange={setOffset}
            found={month.answer}
            hasPlace={hasOrigin || isZip}
            selectedDay={openedDay}
            onSelectDay={setOpenedDay}
            withFavorites={favorites.withFavorites}
            onToggleFavorite={favorites.toggle}
          />
        )
      ) : (
        <>
          <Unplaced count={excludedNoCoords} />
          <LoadedList
            items={events}
            hasFailed={list.hasFailed}
            loading={<Skeleton count={4} height="5rem" label="Loading events…" />}
            failed={failed(list.retry)}
            empty={
              <EmptyState
                action={
                  isFiltered && (
                    <button type="button" className="qlmr-btn" onClick={clear}>
                      Clear filters
                    </button>
                  )
                }
              >
                {isFiltered ? 'No events match these filters.' : 'No events listed yet.'}
              </EmptyState>
            }
          >
            {(items) => (
              <>
                <p className="qlmr-events__note" role="status">
                  {countText(total, 'event')} found
                </p>
                {view === 'map' && (
                  <MapPanel
                    {...shopPins}
                    noun="event"
                    userLocation={position.coords}
                    areaCenter={area.center}
                    onSelect={showFirstOf}
                  />
                )}
                <Panel padding="none">
                  <ul>
                    {items.map((event) => (
                      <EventCard
                        key={event.id}
                        event={favorites.withFavorites(event)}
                        onToggleFavorite={favorites.toggle}
                      />
                    ))}
                  </ul>
                </Panel>
                <Pager page={page} pageCount={Math.ceil(total / Math.max(1, pageSize))} onChange={setPage} />
              </>
            )}
          </LoadedList>
        </>
      )}
    </div>
  );
}

/**
 * Takes the first match in document order and does nothing if there is none. The ID is escaped
 * because it may hold characters that would end the quoted selector.
 */
function showFirstOf(shopId: string) {
  document
    .querySelector(`[data-event-shop="${CSS.escape(shopId)}"]`)
    ?.scrollIntoView({ behavior: 'smooth', block: 'center' });
}

/** Leads staff members to the event form of their shop. */
function SubmitEvent() {
  const playerId = useAuthStore((store) => (store.isAuthenticated ? store.playerId : null));
  const { answer: shops } = useAnswer(playerId, fetchStaffShops);
  // Nothing is shown while the shops load or if the player has none. With exactly one shop, the
  // link names it, as in `&shop=s1`. With several, the link leaves the shop out, because none of
  // them can be assumed.
  const [shop, ...others] = shops ?? [];
  if (!shop) return null;
  const of = others.length === 0 ? `&shop=${encodeURIComponent(shop.id)}` : '';
  return (
    <GoButton className="qlmr-btn qlmr-btn--primary" to={`/organizer?tab=events&view=event-edit${of}`}>
      Submit an Event
    </GoButton>
  );
}
