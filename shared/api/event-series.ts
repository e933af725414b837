import {
  date,
  flag,
  givenNumber,
  givenText,
  id,
  list,
  oneOf,
  openRecord,
  optional,
  orNull,
  type Read,
  record,
  text,
  where,
  withDefault,
} from '#shared/lib/reading';

/** Recurring events: `/api/shops/<shop id>/series`. Each date is a separate event. */

export const SeriesRule = record({
  freq: oneOf(['weekly', 'monthly_nth']),
  /** Weeks between two dates; 1 for monthly rules. */
  interval: where(givenNumber, (weeks) => Number.isInteger(weeks) && weeks >= 1),
  /** 0 is Sunday. */
  weekday: where(givenNumber, (day) => Number.isInteger(day) && day >= 0 && day <= 6),
  /** Which such weekday of the month: 1 to 4, or -1 for the last. */
  nth: optional(givenNumber),
  /** "19:05" in the shop's time zone. */
  time: givenText,
  durationMinutes: optional(givenNumber),
});
export type SeriesRule = Read<typeof SeriesRule>;

/** An open record, because it is sent back to the service whole. */
export const SeriesTemplate = openRecord({
  title: text,
  games: list(givenText),
  capacity: optional(givenNumber),
  cost: optional(givenText),
  eventType: optional(givenText),
});
export type SeriesTemplate = Read<typeof SeriesTemplate>;

export const EventSeries = record({
  id,
  /** Also sent back whole. It may be a kind of rule that this client doesn't know. */
  rule: orNull(openRecord({ time: text, durationMinutes: optional(givenNumber) })),
  /** ISO time of the first date. */
  startsOn: date,
  /** Null for a series without an end. */
  until: orNull(date),
  /** ISO times of dates that were cancelled or edited individually. */
  skips: list(givenText),
  active: withDefault(flag, true),
  template: SeriesTemplate,
});
export type EventSeries = Read<typeof EventSeries>;

/** POST creates a series. PATCH accepts `rule` and `template` only. */
export const SeriesBody = record({
  rule: record(SeriesRule.fields),
  startsOn: optional(givenText),
  template: record(SeriesTemplate.fields),
});

/** Codes that the service sends in `error` instead of a message. */
export type SeriesErrorCode = 'has_registrations' | 'skips_full' | 'invalid_occurrence';
