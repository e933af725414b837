/*
 * Turns a shop's events into the three calendar parts of a screen: a list of events, the next
 * seven days and a five-week grid. Days are handled as ISO date texts such as "2030-03-05", which
 * sort and compare correctly as plain strings. Today comes from the shop's time zone, while an
 * event's date and time come from the event's own zone.
 */
import type { DisplayModel } from '#shared/api/display-model';
import { monthGrid } from '#shared/events/calendar';
import { formatEventWhen } from '#shared/events/event-when';
import { type Day, daysLater, MONTH_NAMES, shortName, WEEKDAY_NAMES } from '#shared/lib/dates';
import { formatMoneyShort } from '#shared/lib/money';
import { shopGameType } from '#shared/shops/shop-games';
import { dayIn } from '#shared/times/wall-times';
import { eventTimeZone, shopTimeZone } from '#shared/times/zones';
import type { Tournament } from '../../tournaments/tournament';
import { isCalledOff } from '../events/event-tournaments';
import { endOf, isPublished } from '../events/shop-event';
import type { Shop, ShopEvent } from '../shop';

const WEEKS_SHOWN = 5;
const WEEKDAYS_TELL = 28;

/**
 * A date without a time is parsed as midnight UTC, so `getUTCDay` gives the right weekday whatever
 * the server's time zone. `Number` drops the leading zero: "05" becomes "5".
 */
const dayLabels = (date: string) => ({
  dw: shortName(WEEKDAY_NAMES, new Date(date).getUTCDay()).toUpperCase(),
  d: String(Number(date.slice(8))),
});

/**
 * Labels an event with its weekday if it is within four weeks, else with its month: "FRI 5" would be taken for a day in
 * the next weeks.
 */
const eventLabels = (date: Day, today: Day) => {
  const { dw, d } = dayLabels(date);
  const month = shortName(MONTH_NAMES, Number(date.slice(5, 7)) - 1).toUpperCase();
  // With today at 2030-03-01 the limit is 2030-03-29: an event on the 28th still gets its weekday,
  // one on the 29th gets the month.
  return { dw: date < daysLater(today, WEEKDAYS_TELL) ? dw : month, d };
};

/** Five weeks of the month's calendar, which always include the coming week. */
function weeksWith(today: string): DisplayModel['month'] {
  const [year = 0, month = 1] = today.split('-').map(Number);
  const weeks = monthGrid({ year, month: month - 1 });
  const current = weeks.findIndex((week) => week.some(({ key }) => key === today));
  // `monthGrid` counts months from 0 and `month` counts from 1, so `month` itself is already the
  // index of the next month.
  const next = month === 12 ? { year: year + 1, month: 0 } : { year, month };
  const lastDay = weeks.at(-1)?.at(-1)?.key ?? today;
  // The next month's first week can overlap this grid's last one. Keeping only weeks that start
  // after `lastDay` prevents showing a week twice.
  const following = monthGrid(next)
    .filter((week) => week.every(({ key }) => key > lastDay))
    .map((week) => week.map((day) => ({ ...day, inMonth: false })));
  // Keeps one week after the current one in view. With the current week at index 4, `first` is 1
  // and indexes 1 to 5 are shown; up to index 3 the grid starts at its first week.
  const first = Math.max(0, current - WEEKS_SHOWN + 2);
  const shown = [...weeks, ...following].slice(first, first + WEEKS_SHOWN);
  return shown.flatMap((week) =>
    week.map(({ key, inMonth }, dw) => ({ d: key, dw, inMonth, today: key === today })),
  );
}

/** The shop's upcoming events, with the labels that its screens show. */
export function displayCalendar(
  shop: Shop,
  now: Date,
  tournamentOf: (event: ShopEvent) => Tournament | null,
): Pick<DisplayModel, 'events' | 'week' | 'month'> {
  const today = dayIn(shopTimeZone(shop), now);
  const week = Array.from({ length: 7 }, (_, days) => daysLater(today, days));

  // An undefined fee means that there is no tournament, so the event's own cost text applies. A
  // fee of null means free entry.
  function priceOf(event: ShopEvent): string {
    const fee = tournamentOf(event)?.entryFeeCents;
    if (fee === undefined) return event.cost ?? '';
    return fee === null ? 'Free' : formatMoneyShort(fee);
  }

  // Events that have begun stay until they end. `filter` returns a new array, so `sort` doesn't
  // reorder the shop's own list.
  const events = shop.events
    .filter(
      (event) => isPublished(event) && endOf(event) > now.getTime() && !isCalledOff(tournamentOf(event)),
    )
    .sort((a, b) => Date.parse(a.startDate) - Date.parse(b.startDate))
    .map((event) => {
      const { startDate, title, eventType, games } = event;
      const zone = eventTimeZone(event, shop);
      const date = dayIn(zone, new Date(startDate));
      // `day` is the position within the seven days, or -1 for a date outside them.
      return {
        ...eventLabels(date, today),
        day: week.indexOf(date),
        time: formatEventWhen(startDate, null, zone, 'time'),
        title,
        price: priceOf(event),
        live: Date.parse(startDate) <= now.getTime(),
        game: shopGameType(games[0]),
        date,
        eventType: eventType ?? '',
      };
    });

  return { events, week: week.map(dayLabels), month: weeksWith(today) };
}
