/*
 * Shows the events of one shop in a month grid and opens a dialog with a day's events when that
 * day is picked. The events are grouped by day once per render, and both the grid and the dialog
 * read from that map, so their counts agree. The month is kept as an offset from the current one.
 */
import { useState } from 'react';
import { Link } from 'react-router';
import type { ShopEventSummary } from '#shared/api/shop-events';
import type { ShopRecord } from '#shared/api/shops';
import { longDateLabel } from '#shared/events/calendar';
import { formatEventWhen } from '#shared/events/event-when';
import { type Day, toEpochMs } from '#shared/lib/dates';
import { groupBy } from '#shared/lib/lists';
import { serviceNow } from '#shared/lib/now';
import { countText } from '#shared/lib/texts';
import { eventRoute } from '#shared/links/place-routes';
import { priceLabel } from '#shared/organizer/event-labels';
import { dayIn, utcToZonedWall } from '#shared/times/wall-times';
import { eventTimeZone, shopTimeZone } from '#shared/times/zones';
import { ModalOverlay } from '../../core/kit/overlays/modal-overlay';
import { MonthView } from './month-view';
import './month-view.css';

interface ShopEventsCalendarProps {
  shop: ShopRecord;
  events: readonly ShopEventSummary[];
}

const timeOf = (event: ShopEventSummary, shop: ShopRecord) =>
  formatEventWhen(event.startDate, null, eventTimeZone(event, shop), 'time');

/** The events of one shop by month, in the time zone of the event. */
export function ShopEventsCalendar({ shop, events }: ShopEventsCalendarProps) {
  const [offset, setOffset] = useState(0);
  const [openDay, setOpenDay] = useState<Day | null>(null);
  const here = new Date(serviceNow());
  // Built from day 1, since a later day could overflow: January 31 plus one month would land in
  // March. An offset past December rolls into the next year, so month 13 is February.
  const month = new Date(here.getFullYear(), here.getMonth() + offset, 1);
  const reference = { year: month.getFullYear(), month: month.getMonth() };
  // Sorted before grouping, so that the events of a day are in order of time. `toSorted` leaves
  // the prop unchanged. An event at 01:00 UTC on March 20 falls on March 19 in Chicago.
  const byDay = groupBy(
    events.toSorted((a, b) => toEpochMs(a.startDate) - toEpochMs(b.startDate)),
    (event) => utcToZonedWall(event.startDate, eventTimeZone(event, shop))?.date,
  );

  // Today is the date at the shop, which may differ from the date on the player's device.
  return (
    <div className="qlmr-month">
      <MonthView
        month={reference}
        onTurn={(by) => setOffset(offset + by)}
        byDay={byDay}
        today={dayIn(shopTimeZone(shop), serviceNow())}
        titleOf={(event) => `${timeOf(event, shop)} · ${event.title}`}
        dayLabel={(key, count) =>
          count > 0 ? `${longDateLabel(key)} — ${countText(count, 'event')}` : longDateLabel(key)
        }
        onPick={setOpenDay}
        hasCounts
      />
      {openDay !== null && (
        <DayEventsDialog
          dayKey={openDay}
          events={byDay.get(openDay) ?? []}
          shop={shop}
          onClose={() => setOpenDay(null)}
        />
      )}
    </div>
  );
}

/**
 * `events` holds just those of `dayKey` here, not the shop's whole list.
 */
interface DayEventsDialogProps extends ShopEventsCalendarProps {
  dayKey: Day;
  onClose: () => void;
}

function DayEventsDialog({ dayKey, shop, events, onClose }: DayEventsDialogProps) {
  return (
    <ModalOverlay ariaLabel="Events for the selected day" className="qlmr-overlay__panel" onClose={onClose}>
      <h2>
        {countText(events.length, 'event')} · {longDateLabel(dayKey)}
      </h2>
      {events.map((event, index) => (
        <Link key={event.id || index} className="qlmr-month__entry" to={eventRoute(event.id)}>
          <strong>{event.title}</strong>
          <span>{timeOf(event, shop)}</span>
          {event.description && <span>{event.description}</span>}
          {priceLabel(event) && <span>{priceLabel(event)}</span>}
        </Link>
      ))}
    </ModalOverlay>
  );
}
