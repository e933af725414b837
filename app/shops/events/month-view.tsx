/*
 * Draws one month as a grid of days, where a day's button lists its first events and the header
 * turns the month. It keeps no state: the caller passes the month, the events grouped by day and
 * today's date, and acts on `onTurn` and `onPick` itself. The keys from `monthGrid` are looked up
 * in `byDay`, so both must write days the same way.
 */
import {
  CALENDAR_DAY_CHIPS,
  CALENDAR_WEEKDAY_HEADERS,
  dayRelation,
  hiddenChipCount,
  type MonthReference,
  monthGrid,
  monthTitle,
} from '#shared/events/calendar';
import { classNames } from '#shared/lib/class-names';
import type { Day } from '#shared/lib/dates';
import { TurnButton } from '../../core/kit/buttons/turn-button';
import './month-view.css';

interface MonthViewProps<E> {
  month: MonthReference;
  /**
   * Gets the step to take, not the new month; the caller adds it to its own position.
   */
  onTurn: (by: -1 | 1) => void;
  canGoBack?: boolean;
  canGoForward?: boolean;
  /** Keys are days as returned by `dateKey`. */
  byDay: ReadonlyMap<string | undefined, readonly E[]>;
  /**
   * Without it, no day is marked as today or as past.
   */
  today: string | undefined;
  /** The tooltip of an event. */
  titleOf?: (event: E) => string;
  /**
   * Gets the full number of events, as the button itself may list fewer.
   */
  dayLabel: (day: Day, events: number) => string;
  onPick: (day: Day) => void;
  /** The day whose events are shown below the month. */
  selectedDay?: string | null;
  /** Hides the events of the adjacent days before and after the month. */
  isMonthOnly?: boolean;
  /** Whether to show the number of events on each day. */
  hasCounts?: boolean;
  isBusy?: boolean;
}

/** A calendar month that lists the events of each day. */
export function MonthView<E extends { id: string; title: string }>({
  month,
  onTurn,
  canGoBack = true,
  canGoForward = true,
  byDay,
  today,
  titleOf,
  dayLabel,
  onPick,
  selectedDay,
  isMonthOnly = false,
  hasCounts = false,
  isBusy = false,
}: MonthViewProps<E>) {
  return (
    <>
      <header className="qlmr-month__head">
        <TurnButton
          className="qlmr-btn qlmr-btn--sm"
          aria-label="Previous month"
          isAtEnd={!canGoBack}
          onTurn={() => onTurn(-1)}
        >
          ‹
        </TurnButton>
        <strong aria-live="polite">{monthTitle(month)}</strong>
        <TurnButton
          className="qlmr-btn qlmr-btn--sm"
          aria-label="Next month"
          isAtEnd={!canGoForward}
          onTurn={() => onTurn(1)}
        >
          ›
        </TurnButton>
      </header>
      <div className="qlmr-month__grid" aria-busy={isBusy}>
        {CALENDAR_WEEKDAY_HEADERS.map((name) => (
          <span key={name} className="qlmr-month__weekday">
            {name}
          </span>
        ))}
        {monthGrid(month)
          .flat()
          .map(({ key, day, inMonth }) => {
            // The empty element still fills its cell, which keeps the following days under their
            // weekdays.
            if (isMonthOnly && !inMonth) return <span key={key} />;
            const events = byDay.get(key) ?? [];
            const relation = today && dayRelation(key, today);
            // Adjacent days look outside the month in either mode, but past days do so only with
            // `isMonthOnly`.
            const look = classNames(
              'qlmr-month__day',
              (!inMonth || (isMonthOnly && relation === 'past')) && 'is-outside',
              relation === 'today' && 'is-today',
            );
            // With `isMonthOnly`, a day without events is plain text. Otherwise it is a disabled
            // button, so `onPick` isn't called for an empty day in either mode.
            if (isMonthOnly && events.length === 0) {
              return (
                <span key={key} className={look}>
                  <b>{day}</b>
                </span>
              );
            }
            // An undefined `selectedDay` leaves `aria-pressed` out, which makes the day an
            // ordinary button. Null keeps the attribute, so the days are toggles of which none is
            // pressed. Events without an ID fall back to their index as the key.
            return (
              <button
                key={key}
                type="button"
                data-day={key}
                className={look}
                aria-label={dayLabel(key, events.length)}
                aria-pressed={selectedDay === undefined ? undefined : key === selectedDay}
                disabled={events.length === 0}
                onClick={() => onPick(key)}
              >
                <b>
                  {day}
                  {hasCounts && events.length > 0 && <small aria-hidden="true">{events.length}</small>}
                </b>
                {events.slice(0, CALENDAR_DAY_CHIPS).map((event, index) => (
                  <span key={event.id || index} title={titleOf?.(event) ?? event.title}>
                    {event.title}
                  </span>
                ))}
                {hiddenChipCount(events.length) > 0 && <small>+{hiddenChipCount(events.length)} more</small>}
              </button>
            );
          })}
      </div>
    </>
  );
}
