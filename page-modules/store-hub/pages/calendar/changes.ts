/*
 * Sends the calendar's edits to the server: adding a one-off or repeating event, moving an event
 * to another day, skipping one date of a series and changing a whole series. Both forms are
 * checked by readFields, and a Problem it returns ends the change before a request is made. The
 * handlers share the place CHANGE, which the panels also read to show the outcome and disable
 * buttons. Edits of existing records go through sendEdit, which gets the known record, a way to
 * fetch the newest one and a function that builds the body from it. After a change the events are
 * reloaded through eventsChanged.
 */
import { broughtAtOnce } from '#modules/kit/frame/at-once';
import { changeHandler } from '#modules/kit/frame/changes';
import { sendEdit } from '#modules/kit/frame/edits';
import type { FieldValues } from '#modules/kit/frame/field-values';
import { type ApiResult, broughtBy } from '#modules/kit/frame/host-api';
import { Problem } from '#modules/kit/frame/problem';
import { shopPath } from '#modules/kit/frame/shop-path';
import { can } from '#modules/store-hub/kit/rights';
import { eventPath, eventsChanged, type ListedEvent } from '#modules/store-hub/pages/events/shop-events';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { EventSeries, type SeriesRule } from '#shared/api/event-series';
import { errorText } from '#shared/api/refusal';
import { EventRecord } from '#shared/api/shop-events';
import { clockMinutes } from '#shared/lib/clock-times';
import { type Day, HOUR_MS, isIsoDate } from '#shared/lib/dates';
import { mergeChanges } from '#shared/lib/merging';
import { isWholeBetween } from '#shared/lib/numbers';
import { list } from '#shared/lib/reading';
import { dateTimeField, utcToZonedWall, zonedWallToUtc } from '#shared/times/wall-times';
import { shopTimeZone, type TimeZone } from '#shared/times/zones';
import { longDayLabel, nthOfMonth, weekdayOf } from './calendar-days';
import { CHANGE, calendarState, closePanel, itemById } from './calendar-state';

/** Default duration of events added in the calendar. */
const LENGTH_MS = 3 * HOUR_MS;
const SEATS_MAX = 100_000;
const ERROR_LENGTH_MAX = 160;

/**
 * Prefers the text found in the answer, but only below 160 characters. From 160 on the fallback is
 * shown, so a long reply can't fill the panel or a toast.
 */
function refusalText({ data }: ApiResult, fallback: string): string {
  const text = errorText(data, fallback);
  return text.length < ERROR_LENGTH_MAX ? text : fallback;
}

/** Reads the common fields of both forms. Returns a `Problem` if one is invalid. */
function readFields(fields: FieldValues) {
  const [title = '', time = '', seats = '', cost = ''] = ['name', 'time', 'seats', 'cost'].map((name) =>
    fields.text(name).trim(),
  );
  if (title === '') return new Problem('name', 'Give the event a name.');
  if (clockMinutes(time) === null) return new Problem('time', 'Pick a start time.');
  // The blank case has to be tested first: Number('') is 0, so an event without a seat count would
  // otherwise be refused.
  if (seats !== '' && !isWholeBetween(Number(seats), 1, SEATS_MAX)) {
    return new Problem('seats', 'Seats must be a whole number from 1 up.');
  }
  // Blank seats and cost leave their keys out instead of sending empty values. With seats "24" and
  // no cost the result is { title, time, capacity: 24 }.
  return { title, time, ...(seats !== '' && { capacity: Number(seats) }), ...(cost !== '' && { cost }) };
}

/** How often a new event is repeated. */
export type Repetition = 'once' | 'weekly' | 'biweekly' | 'monthly';

/**
 * Monthly repeats follow the weekday's position in the month, not the date number. The others are
 * weekly rules that differ only in the interval: "biweekly" gives interval 2, with durationMinutes
 * 180 from the 3-hour default.
 */
function ruleFor(repeats: Repetition, day: Day, time: string): SeriesRule {
  const rule = { weekday: weekdayOf(day), time, durationMinutes: LENGTH_MS / 60_000 };
  return repeats === 'monthly'
    ? { freq: 'monthly_nth', interval: 1, nth: nthOfMonth(day), ...rule }
    : { freq: 'weekly', interval: repeats === 'biweekly' ? 2 : 1, ...rule };
}

export interface NewEvent {
  day: Day;
  games: readonly string[];
  fields: FieldValues;
  repeats: Repetition;
  /** Opens the event editor afterwards, for further details. */
  opensEditor: boolean;
  /** Clears the form, which may be open for another day by then. */
  empty?(): void;
}

export const addEvent = changeHandler<NewEvent, StoreVisit>({
  place: CHANGE,
  send({ day, games, fields, repeats }, visit) {
    const { viewerCan, shop, api } = visit;
    const given = readFields(fields);
    if (given instanceof Problem) return given;
    // A one-off event and a series need different rights, so the choice of repetition decides
    // which one is checked.
    if (!can(viewerCan, repeats === 'once' ? 'event.create' : 'series.manage')) {
      return 'You do not have permission to add that.';
    }
    // The time is taken out because the template holds only what is the same for every date. It
    // travels in the rule of a series, or in startLocal of a single event.
    const { time, ...template } = given;
    const zone = shopTimeZone(shop);
    // The day and time are read as wall time in the shop's zone, whatever zone the browser is in.
    const startsOn = zonedWallToUtc(`${day}T${time}`, zone);
    if (!startsOn) return 'Check the date and time.';
    if (repeats !== 'once') {
      const series = { rule: ruleFor(repeats, day, time), startsOn, template: { ...template, games } };
      return api('POST', shopPath(visit.shopId, 'series'), series);
    }
    // The 3 hours are added to the UTC instant and only then turned back into shop time, so the
    // end may fall on the next day: a 22:30 start normally ends at 01:30.
    const endLocal = dateTimeField(new Date(Date.parse(startsOn) + LENGTH_MS), zone);
    return api('POST', shopPath(visit.shopId, 'events'), {
      ...template,
      games,
      startLocal: `${day}T${time}`,
      endLocal,
    });
  },
  failure: (answer) => refusalText(answer, "We couldn't add that event. Try again."),
  done(_, visit, { day, repeats, empty }) {
    visit.toast('ok', repeats === 'once' ? 'Event added.' : 'Repeating event added.');
    empty?.();
    // The user may have opened something else while the request ran. Only an add panel for this
    // same day is closed.
    closePanel(visit, (panel) => panel.kind === 'add' && panel.day === day);
    // Moves the calendar to the day of the new event, which may lie outside the period on view.
    calendarState(visit).anchor = day;
  },
  reloads: eventsChanged,
  loaded(answer, visit, { repeats, opensEditor }) {
    // Only a one-off event has a record of its own to open. For a series, or if the answer can't
    // be read as an EventRecord, id is falsy and the page stays where it is.
    const id = repeats === 'once' && opensEditor && broughtBy(answer, EventRecord)?.id;
    if (id && visit.alive()) visit.nav.setParams({ id });
  },
});

type EventTimes = Pick<ListedEvent, 'startDate' | 'endDate'>;

/** Start and end of an event moved to another day, with the same time and duration. */
function timesOn(day: Day, { startDate, endDate }: EventTimes, zone: TimeZone) {
  // Takes the wall time of the old start and puts it on the new day, so an 18:00 event stays at
  // 18:00 even if the clocks change between the two days.
  const startLocal = `${day}T${utcToZonedWall(startDate, zone)?.time}`;
  // The end moves by the same number of real milliseconds as the start. If the clocks go forward
  // between the days, a 7-day move is 167 hours for both, and a 3-hour event still lasts 3 hours.
  const movedMs = Date.parse(zonedWallToUtc(startLocal, zone) ?? '') - Date.parse(startDate);
  return {
    startLocal,
    ...(endDate && { endLocal: dateTimeField(new Date(Date.parse(endDate) + movedMs), zone) }),
  };
}

/** Moves an event to another day, at the same time. */
export const moveEvent = changeHandler<{ id: string; day: Day }, StoreVisit>({
  place: CHANGE,
  ask: ({ id, day }, visit) =>
    itemById(visit, id)?.event.seriesId
      ? {
          message: `Move just this one to ${longDayLabel(day)}? The rest of the series stays on its usual day.`,
          yes: 'Move just this one',
        }
      : null,
  async send({ id, day }, visit) {
    const event = itemById(visit, id)?.event;
    // The item is looked up again at sending time, as the list may have changed while the question
    // was open.
    if (!event) return NOT_THERE;
    const path = eventPath(visit, id);
    return sendEdit<EventTimes, object>(visit, {
      path,
      known: event,
      newest: () => broughtAtOnce(visit.api('GET', path), EventRecord),
      // Some services send the times only with the list of events, and not with a single one.
      body: (newest) => timesOn(day, newest.startDate ? newest : event, shopTimeZone(visit.shop)),
    });
  },
  failure: moveRefusal,
  // Dragging works without an open panel, and the outcome of CHANGE is drawn inside one, so the
  // refusal is also shown as a toast.
  refused(answer, visit) {
    visit.toast('error', moveRefusal(answer));
    return false;
  },
  done: (_, visit, { day }) => visit.toast('ok', `Moved to ${longDayLabel(day)}.`),
  reloads: eventsChanged,
});

/**
 * Stands for an answer when the item is gone before anything is sent. It carries no data, so the
 * failure text has only the fallback to show.
 */
const NOT_THERE: ApiResult = { ok: false, status: 0, data: null };

function moveRefusal(answer: ApiResult): string {
  return refusalText(answer, "We couldn't move that event. Try again.");
}

/**
 * The common check for dragging and the "Move to" form, to be called before moveEvent, which
 * doesn't check rights itself. It refuses virtual items, as they have no event of their own yet,
 * and the day the event is already on. A true result also narrows the text to a Day.
 */
export function canMove(visit: StoreVisit, id: string, day: string): day is Day {
  const item = itemById(visit, id);
  return (
    item !== undefined &&
    !item.isVirtual &&
    can(visit.viewerCan, 'event.edit') &&
    isIsoDate(day) &&
    item.day !== day
  );
}

interface DateOfSeries {
  id: string;
  seriesId: string;
}

function seriesPath(
  visit: StoreVisit,
  { seriesId }: { seriesId: string },
  ...parts: readonly string[]
): string {
  return shopPath(visit.shopId, 'series', seriesId, ...parts);
}

/** Cancels a single date of a series. */
export const skipDate = changeHandler<DateOfSeries, StoreVisit>({
  place: CHANGE,
  // Without the item there is nothing to name in a question. In that case send returns NOT_THERE
  // instead of making a request.
  ask({ id }, visit) {
    const item = itemById(visit, id);
    if (!item) return null;
    return {
      message: `Skip ${item.title} on ${longDayLabel(item.day)}? The rest of the series is not affected.`,
      yes: 'Skip this date',
    };
  },
  async send(data, visit) {
    const item = itemById(visit, data.id);
    if (!item) return NOT_THERE;
    // A date that isn't created yet has no record to point to, so the series is told which one to
    // skip by its start, as a UTC time.
    const occurrenceStart = new Date(item.event.startMs).toISOString();
    return visit.api('POST', seriesPath(visit, data, 'skip'), { occurrenceStart });
  },
  failure: (answer) => refusalText(answer, "We couldn't skip that date. Try again."),
  done(_, visit, { id }) {
    visit.toast('ok', 'Skipped. It will not be created again.');
    closePanel(visit, (panel) => panel.kind === 'event' && panel.id === id);
  },
  reloads: eventsChanged,
});

interface SeriesChange {
  series: EventSeries;
  fields: FieldValues;
}

/**
 * What readFields returns for valid input. The typed values and those of enteredOf share this
 * shape so that they can be compared key by key.
 */
type SeriesFields = Exclude<ReturnType<typeof readFields>, Problem>;

/** The values of the unchanged form, to tell what has been edited. */
function enteredOf({ rule, template: { title, capacity, cost } }: EventSeries): SeriesFields {
  return {
    title,
    time: rule?.time ?? '',
    ...(capacity !== undefined && { capacity }),
    ...(cost !== undefined && { cost }),
  };
}

/** Changes all future dates of a series that have no sign-ups. */
export const saveSeries = changeHandler<SeriesChange, StoreVisit>({
  place: CHANGE,
  // Invalid fields skip the question. The user sees what to correct from send, rather than
  // confirming an update that can't go out.
  ask: ({ fields }) =>
    readFields(fields) instanceof Problem
      ? null
      : {
          message:
            'Update every upcoming date in this series? Dates that already have sign-ups are left as they are.',
          yes: 'Update all',
        },
  send({ series, fields }, visit) {
    const given = readFields(fields);
    if (given instanceof Problem) return given;
    return sendEdit(visit, {
      path: seriesPath(visit, { seriesId: series.id }),
      known: series,
      // The newest series is picked out of the full list by its id. The result is undefined if the
      // list can't be read or the series is no longer in it.
      async newest() {
        const all = await broughtAtOnce(
          visit.api('GET', shopPath(visit.shopId, 'series')),
          list(EventSeries),
        );
        return all?.find(({ id }) => id === series.id);
      },
      body(newest) {
        // Merges three states: the series as the form was opened with it, what was typed, and the
        // series as it is now. Only values that differ from the first state count as edited, so a
        // time changed elsewhere isn't undone by someone who edited just the cost.
        const { time, ...entered } = mergeChanges(enteredOf(series), given, enteredOf(newest));
        // Capacity and cost are dropped from the newest template before the merged values are
        // spread over it. Otherwise a field the user cleared, whose key is missing from entered,
        // would come back with its old value.
        const { capacity, cost, ...template } = newest.template;
        // Everything else in the rule, such as weekday and interval, is kept. A series without a
        // rule stays without one, and an empty time keeps the current one.
        return {
          rule: newest.rule && { ...newest.rule, time: time || newest.rule.time },
          template: { ...template, ...entered },
        };
      },
    });
  },
  failure: (answer) => refusalText(answer, "We couldn't update the series. Try again."),
  done(_, visit, { series }) {
    visit.toast('ok', 'Series updated.');
    // Any date of this series may be the one in the open panel, so the check goes by series and
    // not by event id.
    closePanel(
      visit,
      (panel) => panel.kind === 'event' && itemById(visit, panel.id)?.event.seriesId === series.id,
    );
  },
  reloads: eventsChanged,
});
