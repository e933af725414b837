/*
 * Turns the event form into a request body, or into the first problem that prevents it. The checks
 * run before the conversion, so the conversion can rely on their rules and doesn't repeat them.
 * The setting steers both: stored values excuse old mistakes that weren't touched, and the kind of
 * tournament decides which fields are checked and sent. For an existing event, the finished body
 * can then be reduced to what differs from a stored one.
 */
import { library } from '#modules/kit/frame/libraries';
import { Problem } from '#modules/kit/frame/problem';
import type { EventBody } from '#shared/api/shop-events';
import { normalizeAgenda } from '#shared/events/agenda';
import { EVENT_TYPES } from '#shared/events/event-types';
import { clockMinutes } from '#shared/lib/clock-times';
import { changedFields } from '#shared/lib/merging';
import { isOneOf } from '#shared/lib/records';
import { cellId } from './draft-fields';
import type { EventDraft } from './event-draft';
import { isDiceThroneGame } from './event-games';

/**
 * The first option is the fallback for an unknown value, so the order matters here and in
 * `EVENT_ROSTERS`.
 */
export const EVENT_STRUCTURES = [
  { value: 'elimination', label: 'Elimination' },
  { value: 'swiss', label: 'Swiss' },
] as const;

export const EVENT_ROSTERS = [
  { value: 'open', label: 'Open' },
  { value: 'bring3ban1', label: 'Bring 3 · Ban 1' },
  { value: 'play4', label: 'Play 4' },
] as const;

/**
 * "One-time" is compared by its text in `bodyOf` and sent as null, so the two places must agree.
 */
export const EVENT_RECURRENCES = ['One-time', 'Weekly', 'Biweekly', 'Monthly'] as const;

export interface EventSetting {
  /** The stored values, which are accepted even if they are invalid. Null for a new event. */
  original: EventDraft | null;
  /** With a tournament, seats, prizes and similar fields come from the tournament. */
  tournament: 'none' | 'planned' | 'linked';
  /**
   * Set if the tournament is only created after saving. Until it exists, the event keeps the fields of
   * `NOT_WITH_TOURNAMENT`.
   */
  clearsLater?: boolean;
}

/**
 * Compared with null because a result of 0 is a valid time too.
 */
const isClockTime = (time: string) => clockMinutes(time) !== null;

/** The validated request body, or a `Problem`. */
export function validateEventDraft(draft: EventDraft, setting: EventSetting): EventBody | Problem {
  // `bodyOf` runs only if there is no problem. It needs that: `Number(capacity)` expects digits,
  // and `endOf` expects a time with each date.
  return problemIn(draft, setting) ?? bodyOf(draft, setting);
}

function problemIn(draft: EventDraft, { original, tournament }: EventSetting): Problem | null {
  const { title, startDate, endDate, endTime, signupUrl, capacity } = draft;
  const link = signupUrl.trim();
  const hasEnd = endDate !== '' && endTime !== '';
  // A stored event without an end date may stay that way, as long as both end fields are still
  // empty.
  const mayLackEnd = original !== null && original.endDate === '' && endDate === '' && endTime === '';
  // The start may be missing only if the stored event lacked both dates. Clearing a start date
  // that was stored is refused.
  const keepsDates = mayLackEnd && original?.startDate === '';
  // All checks are evaluated, and their order decides which problem is shown. Start and end have
  // the form "2030-08-05T19:00", so comparing them as text also compares them as times. An end
  // that isn't after the start is still accepted if neither has changed.
  const problems = [
    title.trim() === '' && new Problem('title', 'Title is required.'),
    startDate === '' && !keepsDates && new Problem('startDate', 'Start date is required.'),
    !hasEnd &&
      !mayLackEnd &&
      new Problem(endDate === '' ? 'endDate' : 'endTime', 'End date and time are required.'),
    tournament === 'none' && agendaProblem(draft),
    !/^(?:https?:\/\/.*)?$/i.test(link) &&
      link !== original?.signupUrl.trim() &&
      new Problem('signupUrl', 'The sign-up link must start with http:// or https://.'),
    tournament === 'none' &&
      !/^\d{0,6}$/.test(capacity.trim()) &&
      new Problem('capacity', 'Capacity must be a whole number, or blank for no limit.'),
    hasEnd &&
      endOf(draft) <= startOf(draft) &&
      !(original && startOf(original) === startOf(draft) && endOf(original) === endOf(draft)) &&
      new Problem(endDate < startDate ? 'endDate' : 'endTime', 'The end must be after the start.'),
  ];
  return problems.find((problem) => problem instanceof Problem) ?? null;
}

function agendaProblem({ agenda }: EventDraft): Problem | null {
  for (const [index, { start, end, label }] of agenda.entries()) {
    // People count rows from 1, while the cell ids count from 0.
    const problemAt = (cell: string, text: string) =>
      new Problem(cellId({ list: 'agenda', row: index, cell }), `Schedule row ${index + 1}: ${text}`);
    // A row with nothing but an end time also counts as blank.
    if (start === '' && label.trim() === '') continue;
    if (!isClockTime(start)) return problemAt('start', 'use a 24-hour start time.');
    if (label.trim() === '') return problemAt('label', 'add a label.');
    // The end is optional and isn't compared with the start, so 22:00 to 01:00 passes.
    if (end !== '' && !isClockTime(end)) return problemAt('end', 'use a 24-hour end time.');
  }
  return null;
}

/**
 * A missing start time means midnight, both in the comparison with the end and in the request.
 */
function startOf({ startDate, startTime }: EventDraft): string {
  return `${startDate}T${startTime || '00:00'}`;
}

function endOf({ endDate, endTime }: EventDraft): string {
  return `${endDate}T${endTime}`;
}

/**
 * An emptied field is sent as null, not as "".
 */
function textOrNull(text: string): string | null {
  return text.trim() || null;
}

function bodyOf(draft: EventDraft, { tournament, clearsLater = false }: EventSetting): EventBody {
  const { eventType, game, capacity, structure, roster } = draft;
  // Empty dates are left out instead of being sent as an incomplete time like "T00:00".
  const always: EventBody = {
    title: draft.title.trim(),
    ...(draft.startDate !== '' && { startLocal: startOf(draft) }),
    ...(draft.endDate !== '' && { endLocal: endOf(draft) }),
    description: textOrNull(draft.description),
    games: [game],
    signupUrl: textOrNull(draft.signupUrl),
    imageUrl: textOrNull(draft.imageUrl),
    useShopLogo: draft.useShopLogo,
    eventType: isOneOf(EVENT_TYPES, eventType) ? eventType : null,
  };
  // With `clearsLater`, a planned tournament is treated like a linked one for now, so the request
  // doesn't touch the cost, recurrence and schedule.
  if (tournament === 'linked' || (tournament === 'planned' && clearsLater)) return always;
  if (tournament === 'planned') return { ...always, ...NOT_WITH_TOURNAMENT };
  // Rosters and hero bans exist only for this game. After a switch to another one, "open" and an
  // empty list replace what the draft still holds.
  const isDiceThrone = isDiceThroneGame(game);
  return {
    ...always,
    cost: textOrNull(draft.cost),
    recurring: draft.recurring === 'One-time' ? null : textOrNull(draft.recurring),
    agenda: (library('events').normalizeAgenda ?? normalizeAgenda)(draft.agenda),
    format: {
      structure: knownValue(EVENT_STRUCTURES, structure),
      roster: isDiceThrone ? knownValue(EVENT_ROSTERS, roster) : 'open',
    },
    bannedHeroes: isDiceThrone ? draft.bannedHeroes : [],
    bannedCards: draft.bannedCards,
    prizes: textOrNull(draft.prizes),
    capacity: capacity.trim() === '' ? null : Number(capacity),
    requireApproval: draft.requireApproval,
  };
}

/** Clears the fields that an event with a tournament doesn't have. */
export const NOT_WITH_TOURNAMENT = { cost: null, recurring: null, agenda: [] } satisfies EventBody;

/** The value if it is one of the options, else the first option. */
function knownValue<Value extends string>(
  options: readonly [{ value: Value }, ...{ value: Value }[]],
  value: string,
): Value {
  // The parameter type demands at least one option, so the fallback exists.
  return options.find((option) => option.value === value)?.value ?? options[0].value;
}

/** The changed fields. Start and end are always sent together. */
export function changesOf(body: EventBody, stored: EventBody): EventBody {
  const changes = changedFields(body, stored);
  // Both come from the new body. If the end moves from 21:00 to 22:00, the unchanged start is sent
  // with it.
  const { startLocal, endLocal } = body;
  return 'startLocal' in changes || 'endLocal' in changes ? { ...changes, startLocal, endLocal } : changes;
}
