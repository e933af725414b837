/*
 * Shows a month of events as a grid and, below it, cards for the day that is selected. The month
 * and the day belong to the parent, so turning or picking only reports the wish. The found events
 * are grouped by day once per render, and both the grid and the cards read from that grouping.
 * Notes under the grid tell when events are left out.
 */
import type { EventSearchAnswer, FoundEvent } from '#shared/api/shop-events';
import {
  calendarMonthShift,
  canGoBackMonth,
  canGoForwardMonth,
  EVENTS_CAPPED_TEXT,
  eventsByLocalDate,
  eventsCapped,
  LOCAL_EVENTS_NO_ORIGIN_TEXT,
  longDateLabel,
} from '#shared/events/calendar';
import { type Day, dateKey } from '#shared/lib/dates';
import { serviceNow } from '#shared/lib/now';
import { countText } from '#shared/lib/texts';
import { Panel } from '../../core/kit/layout/panel';
import { EventCard } from './event-card';
import { MonthView } from './month-view';

interface EventsCalendarProps {
  /** Months from the current one; 0 is the current month. */
  offset: number;
  /**
   * Gets the new offset, not the step: turning back by one from 2 reports 1.
   */
  onOffsetChange: (offset: number) => void;
  /** Null while loading. */
  found: EventSearchAnswer | null;
  hasPlace: boolean;
  selectedDay: string | null;
  /**
   * Picking the selected day again reports null, which closes its list.
   */
  onSelectDay: (day: Day | null) => void;
  /**
   * Applied just to the cards of the opened day; the grid works with the events as they were
   * found.
   */
  withFavorites: (event: FoundEvent) => FoundEvent;
  onToggleFavorite: (event: FoundEvent) => void;
}

/** The events of all shops in one month. Each event is on the day it has at its own location. */
export function EventsCalendar({
  offset,
  onOffsetChange,
  found,
  hasPlace,
  selectedDay,
  onSelectDay,
  withFavorites,
  onToggleFavorite,
}: EventsCalendarProps) {
  // Read once, so that the month shown and the day marked as today can't fall on different sides
  // of midnight.
  const now = new Date(serviceNow());
  const byDay = eventsByLocalDate(found?.events);
  // A selected day without events, or one picked while the month is still loading, gives an empty
  // list, and the section below is then not drawn.
  const opened = selectedDay === null ? [] : (byDay.get(selectedDay) ?? []);
  return (
    <>
      <Panel>
        <MonthView
          month={calendarMonthShift(now, offset)}
          onTurn={(by) => onOffsetChange(offset + by)}
          canGoBack={canGoBackMonth(offset)}
          canGoForward={canGoForwardMonth(offset)}
          byDay={byDay}
          today={dateKey(now)}
          dayLabel={(day, count) => `${countText(count, 'event')} on day ${Number(day.slice(-2))}`}
          onPick={(day) => onSelectDay(day === selectedDay ? null : day)}
          selectedDay={selectedDay}
          isMonthOnly
          isBusy={!found}
        />
        {!hasPlace && <p className="qlmr-events__note">{LOCAL_EVENTS_NO_ORIGIN_TEXT}</p>}
        {found && eventsCapped(found.total) && <p className="qlmr-events__note">{EVENTS_CAPPED_TEXT}</p>}
        <Unplaced count={found?.excludedNoCoords ?? 0} />
      </Panel>
      {selectedDay !== null && opened.length > 0 && (
        <section aria-label="Events on the selected day">
          <Panel title={longDateLabel(selectedDay)} padding="none">
            <ul>
              {opened.map((event) => (
                <EventCard key={event.id} event={withFavorites(event)} onToggleFavorite={onToggleFavorite} />
              ))}
            </ul>
          </Panel>
        </section>
      )}
    </>
  );
}

/** Says how many events are missing because their distance is unknown. */
export function Unplaced({ count }: { count: number }) {
  // The calendar also passes 0 while loading, so no note appears before the number is known.
  if (count === 0) return null;
  return <p className="qlmr-events__note">{countText(count, 'event')} not shown (no location on file)</p>;
}
