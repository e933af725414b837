/*
 * Turns the answers and times of screen passes into short texts for the viewer. Error texts are
 * looked up from the most specific source to the most general: the code that the server sent, then
 * the HTTP status, then the hub's general text. Times are compared in epoch milliseconds and shown
 * in whole minutes.
 */
import type { ApiResult } from '#modules/kit/frame/host-api';
import { hubApiErrorText } from '#modules/organizer-hub/change';
import { isCodeWord, saidText } from '#shared/api/refusal';
import type { PassErrorCode, ScreenPass } from '#shared/api/screen-passes';
import { epochMsOrNull, MINUTE_MS } from '#shared/lib/dates';
import { serviceNow } from '#shared/lib/now';
import { ownValue } from '#shared/lib/records';

const PASS_ERROR_TEXTS = {
  pass_not_pending: 'This invite is no longer pending.',
  not_found: 'That screen pass no longer exists.',
  screen_in_use: 'Another tournament is on this screen right now.',
  tournament_ended: 'That tournament has ended.',
  screen_not_found: 'That screen is not available any more.',
  staff_message: 'The shop has a message on this screen. Ask them to clear it first.',
} as const satisfies Record<PassErrorCode, string>;

/**
 * Used when the answer has no code from the table above, so a 409 with an unknown code still gets
 * a readable text.
 */
const STATUS_TEXTS: Readonly<Record<number, string>> = {
  403: 'You do not have permission to do that.',
  404: 'That screen pass no longer exists.',
  409: 'That can not be done right now.',
};

/** The error text for a request about a screen. */
export function passErrorText({ ok, status, data }: ApiResult, fallback: string): string {
  const said = saidText(data);
  const known = ownValue<string>(PASS_ERROR_TEXTS, said) ?? STATUS_TEXTS[status];
  if (known) return known;
  // A 400 may carry a full sentence, which is shown as it is. A bare code word would mean nothing
  // to the viewer, so a fixed sentence replaces it.
  if (status === 400 && said) return isCodeWord(said) ? "That message can't be used." : said;
  return hubApiErrorText({ ok, status, data: null }, fallback);
}

function durationText(ms: number): string {
  // Rounds up, with a minimum of one minute, so the time left never reads as zero: 3,600,001 ms
  // gives 61 minutes, shown as "1 h 1 min".
  const minutes = Math.max(1, Math.ceil(ms / MINUTE_MS));
  const [hours, rest] = [Math.floor(minutes / 60), minutes % 60];
  // Zero parts are dropped: 120 minutes gives "2 h", and 45 minutes gives "45 min".
  return [hours && `${hours} h`, rest && `${rest} min`].filter(Boolean).join(' ');
}

/** "Starts in 1 h 1 min" before the start, then "20 min left". */
export function passTimeLeft(
  { startsAt, endsAt }: Pick<ScreenPass, 'startsAt' | 'endsAt'>,
  now = serviceNow(),
) {
  const [start, end] = [epochMsOrNull(startsAt), epochMsOrNull(endsAt)];
  // A start that is null or equal to now counts as started, so the text then depends on the end
  // alone.
  if (start !== null && start > now) return `Starts in ${durationText(start - now)}`;
  // Without an end there is nothing to count down. The empty text makes the caller leave out the
  // chip.
  if (end === null) return '';
  return end > now ? `${durationText(end - now)} left` : 'Ending…';
}
