import { useState } from 'react';
import { Link } from 'react-router';
import type { ShopEventSummary } from '#shared/api/shop-events';
import { CALENDAR_WEEKDAY_HEADERS, longDateLabel, monthGrid, monthTitle } from '#shared/events/calendar';
import { formatEventWhen } from '#shared/events/event-when';
import { classNames } from '#shared/lib/class-names';
import { toEpochMs } from '#shared/lib/dates';
import { groupBy } from '#shared/lib/lists';
import { pluralWord } from '#shared/lib/texts';
import { costLabel } from '#shared/organizer/event-labels';
import { utcToZonedWall } from '#shared/times/wall-times';
import { CloseButton } from '../../core/kit/buttons/close-button';
import { ModalOverlay } from '../../core/kit/overlays/modal-overlay';
import { eventPath } from './event-row';
import './events-calendar.css';

const DAY_TITLES = 2;

interface EventsCalendarProps {
  events: readonly ShopEventSummary[];
  timeZone: string;
}

const countText = (count: number) => `${count} ${pluralWord(count, 'event', 'events')}`;

/** The events of a shop month by month, on the days of its own place. */
export function EventsCalendar({ events, timeZone }: EventsCalendarProps) {
  const [offset, setOffset] = useState(0);
  const [openDay, setOpenDay] = useState<string | null>(null);
  const now = new Date();
  const month = new Date(now.getFullYear(), now.getMonth() + offset, 1);
  const reference = { year: month.getFullYear(), month: month.getMonth() };
  const byDay = groupBy(
    events.toSorted((a, b) => toEpochMs(a.startDate) - toEpochMs(b.startDate)),
    (event) => utcToZonedWall(event.startDate, event.timeZone ?? timeZone)?.date,
  );
  const today = utcToZonedWall(now.toISOString(), timeZone)?.date;
  const timeOf = (event: ShopEventSummary) =>
    formatEventWhen(event.startDate, null, event.timeZone ?? timeZone, 'time');
  const opened = openDay === null ? [] : (byDay.get(openDay) ?? []);

  return (
    <div className="qlmr-month">
      <header className="qlmr-month__head">
        <button
          type="button"
          className="qlmr-btn qlmr-btn--sm"
          aria-label="Previous month"
          onClick={() => setOffset(offset - 1)}
        >
          ‹
        </button>
        <strong aria-live="polite">{monthTitle(reference)}</strong>
        <button
          type="button"
          className="qlmr-btn qlmr-btn--sm"
          aria-label="Next month"
          onClick={() => setOffset(offset + 1)}
        >
          ›
        </button>
      </header>
      <div className="qlmr-month__grid">
        {CALENDAR_WEEKDAY_HEADERS.map((name) => (
          <span key={name} className="qlmr-month__weekday">
            {name}
          </span>
        ))}
        {monthGrid(reference)
          .flat()
          .map(({ key, day, inMonth }) => {
            const those = byDay.get(key) ?? [];
            return (
              <button
                key={key}
                type="button"
                className={classNames(
                  'qlmr-month__day',
                  !inMonth && 'is-outside',
                  key === today && 'is-today',
                )}
                aria-label={
                  those.length > 0 ? `${longDateLabel(key)} — ${countText(those.length)}` : longDateLabel(key)
                }
                disabled={those.length === 0}
                onClick={() => setOpenDay(key)}
              >
                <b>{day}</b>
                {those.slice(0, DAY_TITLES).map((event) => (
                  <span key={event.id} title={`${timeOf(event)} · ${event.title}`}>
                    {event.title}
                  </span>
                ))}
                {those.length > DAY_TITLES && <small>+{those.length - DAY_TITLES} more</small>}
              </button>
            );
          })}
      </div>
      {openDay !== null && (
        <ModalOverlay
          ariaLabel="Events for the selected day"
          className="qlmr-overlay__panel"
          onClose={() => setOpenDay(null)}
        >
          <header className="qlmr-month__head">
            <h2>
              {countText(opened.length)} · {longDateLabel(openDay)}
            </h2>
            <CloseButton label="Close" onClick={() => setOpenDay(null)} />
          </header>
          {opened.map((event) => (
            <Link key={event.id} className="qlmr-month__entry" to={eventPath(event.id)}>
              <strong>{event.title}</strong>
              <span>{timeOf(event)}</span>
              {event.description && <span>{event.description}</span>}
              {costLabel(event.cost) && <span>{costLabel(event.cost)}</span>}
            </Link>
          ))}
        </ModalOverlay>
      )}
    </div>
  );
}
