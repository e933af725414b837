/*
 * Turns a repeating rule and a template into ordinary shop events, and answers the requests that
 * list, create, change and skip them. Creating or changing a series ends in the same growing step
 * that also runs at start-up and is scheduled again daily. That step compares local days of the
 * shop with the series' existing events and skipped starts, so repeating it adds no duplicates.
 * Events and series both live on the shop and are linked by the series id.
 */
import { randomUUID } from 'node:crypto';
import {
  type EventSeries,
  SeriesBody,
  type SeriesErrorCode,
  type SeriesRule,
  type SeriesTemplate,
} from '#shared/api/event-series';
import { EVENT_TYPES } from '#shared/events/event-types';
import { clockMinutes } from '#shared/lib/clock-times';
import { DAY_MS, type Day, epochMsOrNull, MINUTE_MS } from '#shared/lib/dates';
import { isWholeBetween } from '#shared/lib/numbers';
import { isOneOf } from '#shared/lib/records';
import { dayIn, zonedWallToUtc } from '#shared/times/wall-times';
import { shopTimeZone } from '#shared/times/zones';
import { sessions } from '../../accounts/sessions';
import { clock } from '../../core/clock';
import type { Ground } from '../../core/family';
import { Refusal } from '../../core/refusal';
import { bodyFields, readBody } from '../../core/request-body';
import { isBlocked } from '../billing/shop-billing';
import { memberOf, type Series, type Shop, type ShopEvent } from '../shop';
import { shopBook } from '../shop-book';
import { readTitle, requireSoundGames } from './event-changes';
import { newEvent } from './new-event';
import { seriesDays } from './series-dates';

/** How far ahead events of a series are created, counted from today or from its first date, whichever is later. */
const AHEAD_MS = (8 * 7 - 1) * DAY_MS;
const SKIPS_MAX = 100;
/**
 * A week, 7 * 1440 = 10080 minutes, is the longest that an event of a series may last.
 */
const LONGEST_MINUTES = (7 * DAY_MS) / MINUTE_MS;

function refuseSeries(status: 400 | 409, code: SeriesErrorCode): never {
  throw new Refusal(status, code);
}

/** Keeps the series from creating this event's date again, because the event was moved or cancelled on its own. */
export function leaveDateOut({ shop, seriesId, startDate }: ShopEvent): void {
  // The start is read from the event as passed, so this has to run before a new start is written
  // to it. An event without a series finds no match and changes nothing.
  const series = shop.series.find(({ id }) => id === seriesId);
  if (series) leaveOut(series, startDate);
}

function leaveOut({ skips }: Series, start: string): void {
  if (skips.includes(start)) return;
  // Checked after the test for duplicates, so a start that is already listed is still accepted
  // when the list is full.
  if (skips.length >= SKIPS_MAX) refuseSeries(409, 'skips_full');
  skips.push(start);
}

/**
 * Pending and waitlisted sign-ups count too. Such an event is neither rewritten by a change of its
 * series nor removed by a skip.
 */
const hasSignUps = ({ registrations }: ShopEvent) =>
  registrations.some(({ status }) => status !== 'declined');

/**
 * The calendar day depends on the zone: 2026-01-03T02:00Z is still 2 January in Chicago.
 */
function dayAt(shop: Shop, instant: string | Date): Day {
  return dayIn(shopTimeZone(shop), new Date(instant));
}

/** The fields of the series' event on one day. */
function datedEvent(shop: Shop, { rule, template }: Series, day: string) {
  const { title, games, capacity, cost, eventType } = template;
  const startDate = zonedWallToUtc(`${day}T${rule.time}`, shopTimeZone(shop)) ?? '';
  // A duration of 90 puts the end 90 elapsed minutes after the start. With 0 or no duration the
  // event has no end.
  const lasts = rule.durationMinutes;
  return {
    title,
    games,
    capacity: capacity ?? null,
    cost: cost ?? null,
    eventType: isOneOf(EVENT_TYPES, eventType) ? eventType : null,
    startDate,
    endDate: lasts ? new Date(Date.parse(startDate) + lasts * MINUTE_MS).toISOString() : null,
  };
}

/** Identifies the days of a rule, without its time and duration. */
function patternOf({ freq, interval, weekday, nth }: SeriesRule): string {
  // JSON writes a missing array element as null, so a rule without nth equals one whose nth is
  // null.
  return JSON.stringify([freq, interval, weekday, nth]);
}

function requireSound(rule: SeriesRule, { title, games }: SeriesTemplate): void {
  const { durationMinutes = 0 } = rule;
  readTitle(title);
  requireSoundGames(games);
  if (clockMinutes(rule.time) === null || !isWholeBetween(durationMinutes, 0, LONGEST_MINUTES))
    throw new Refusal(400, 'Say when the event takes place.');
}

/** Recurring events. Their dates are created as normal events some weeks ahead. */
export function eventSeries({ http, use }: Ground) {
  const { now, after } = use(clock);
  const { member } = use(sessions);
  const { shops, existing, shopFor } = use(shopBook);

  function grow(shop: Shop, series: Series): void {
    const { id, skips, startsOn } = series;
    const own = shop.events.filter(({ seriesId }) => seriesId === id).map(({ startDate }) => startDate);
    // Compared by day and not by instant, so a date stays taken when the rule's time changes: a
    // skip stored for 18:00 also blocks 20:00 on that day.
    const taken = new Set([...own, ...skips].map((start) => dayAt(shop, start)));
    // A series that starts in 100 days is filled up to day 155. One that has already begun is
    // filled up to 55 days from now.
    const horizon = new Date(Math.max(now().getTime(), Date.parse(startsOn)) + AHEAD_MS);
    for (const day of seriesDays(
      series.rule,
      dayAt(shop, startsOn),
      dayAt(shop, now()),
      dayAt(shop, horizon),
    )) {
      const event = datedEvent(shop, series, day);
      // The range of days begins with today, whose occurrence may already have started, so the
      // instant is checked as well.
      if (taken.has(day) || Date.parse(event.startDate) <= now().getTime()) continue;
      shop.events.push(newEvent(shop, { ...event, seriesId: id }));
    }
  }

  function growAll(): void {
    for (const shop of shops) for (const series of shop.series) grow(shop, series);
    after(DAY_MS, growAll);
  }
  growAll();

  function seriesFor(shopId: string, playerId: string, id: string): { shop: Shop; series: Series } {
    const shop = shopFor(shopId, playerId, 'series.manage');
    const series = shop.series.find((one) => one.id === id);
    if (!series) throw new Refusal(404, 'This series no longer exists.');
    return { shop, series };
  }

  http.get('/api/shops/:id/series', member, (c) => {
    const shop = existing(c.req.param('id'));
    if (!memberOf(shop, c.var.account.player.id))
      throw new Refusal(403, 'Only those who work here see this.');
    return c.json<EventSeries[]>(shop.series);
  });

  http.post('/api/shops/:id/series', member, async (c) => {
    const { rule, template, startsOn } = await readBody(c, SeriesBody);
    const shop = shopFor(c.req.param('id'), c.var.account.player.id, 'series.manage');
    if (isBlocked(shop)) throw new Refusal(409, 'shop_billing_blocked');
    requireSound(rule, template);
    // The series takes its first day from this instant. The time of its events comes from the
    // rule.
    const start = epochMsOrNull(startsOn);
    if (start === null) throw new Refusal(400, 'Say when the event takes place.');
    const series: Series = {
      id: randomUUID(),
      rule,
      template,
      startsOn: new Date(start).toISOString(),
      until: null,
      skips: [],
      active: true,
    };
    shop.series.push(series);
    grow(shop, series);
    return c.json<EventSeries>(series, 201);
  });

  http.patch('/api/shops/:id/series/:series', member, async (c) => {
    const { rule, template } = await readBody(c, SeriesBody);
    const { shop, series } = seriesFor(c.req.param('id'), c.var.account.player.id, c.req.param('series'));
    requireSound(rule, template);
    // Has to be compared before the assignment below overwrites the old rule. Existing events keep
    // their days, so a new weekday or interval would not fit them.
    if (patternOf(rule) !== patternOf(series.rule)) {
      throw new Refusal(400, 'Other days need a series of their own.');
    }
    // Must come before the loop, because datedEvent reads the new rule and template from the
    // series.
    Object.assign(series, { rule, template });
    for (const event of shop.events) {
      const isToCome = event.seriesId === series.id && Date.parse(event.startDate) > now().getTime();
      if (isToCome && !hasSignUps(event)) {
        // The event stays on its local day and takes the new time: with a rule moved from 18:00 to
        // 20:00, Friday 18:00 becomes Friday 20:00.
        Object.assign(event, datedEvent(shop, series, dayAt(shop, event.startDate)));
      }
    }
    grow(shop, series);
    return c.json<EventSeries>(series);
  });

  http.post('/api/shops/:id/series/:series/skip', member, async (c) => {
    const { occurrenceStart } = await bodyFields(c);
    const { shop, series } = seriesFor(c.req.param('id'), c.var.account.player.id, c.req.param('series'));
    const time = epochMsOrNull(occurrenceStart);
    if (time === null) refuseSeries(400, 'invalid_occurrence');
    const start = new Date(time).toISOString();
    const event = shop.events.find((one) => one.seriesId === series.id && one.startDate === start);
    const day = dayAt(shop, start);
    // Another member of the staff has already moved or skipped this date.
    if (!event && series.skips.includes(start)) refuseSeries(400, 'invalid_occurrence');
    // A date beyond the horizon can be skipped before its event exists, provided that the rule
    // yields that day.
    if (!event && seriesDays(series.rule, dayAt(shop, series.startsOn), day, day).length === 0) {
      refuseSeries(400, 'invalid_occurrence');
    }
    if (event && hasSignUps(event)) refuseSeries(409, 'has_registrations');
    // Recorded before the event is removed: if the list of skips is full this throws, and the
    // event stays.
    leaveOut(series, start);
    shop.events = shop.events.filter((one) => one !== event);
    return c.body(null, 204);
  });
}
