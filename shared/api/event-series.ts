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

/** Events that come again and again: `/api/shops/<shop id>/series`. Each date is an event of its own. */

export const SeriesRule = record({
  freq: oneOf(['weekly', 'monthly_nth']),
  /** Weeks from one date to the next; 1 for what comes every month. */
  interval: where(givenNumber, (weeks) => Number.isInteger(weeks) && weeks >= 1),
  /** 0 is Sunday. */
  weekday: where(givenNumber, (day) => Number.isInteger(day) && day >= 0 && day <= 6),
  /** Which such weekday of the month, from 1 to 4; -1 for the last. */
  nth: optional(givenNumber),
  /** "19:05" by the shop's clocks. */
  time: givenText,
  durationMinutes: optional(givenNumber),
});
export type SeriesRule = Read<typeof SeriesRule>;

/** Sent back with all that it holds. */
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
  /** Sent back with all that it holds, too, also when it is of a kind that this client doesn't know. */
  rule: orNull(openRecord({ time: text, durationMinutes: optional(givenNumber) })),
  /** ISO time of the first date. */
  startsOn: date,
  /** Null for as long as there is no end to it. */
  until: orNull(date),
  /** ISO times of dates that are left out, or were changed by themselves. */
  skips: list(givenText),
  active: withDefault(flag, true),
  template: SeriesTemplate,
});
export type EventSeries = Read<typeof EventSeries>;

/** POST makes a series of it. PATCH takes the rule and the template alone. */
export const SeriesBody = record({
  rule: record(SeriesRule.fields),
  startsOn: optional(givenText),
  template: record(SeriesTemplate.fields),
});

/** What the service says in `error` instead of a text. */
export type SeriesErrorCode = 'has_registrations' | 'skips_full' | 'invalid_occurrence';
