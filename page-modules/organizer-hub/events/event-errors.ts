import type { ApiResult } from '#modules/kit/frame/host-api';
import { hubApiErrorText } from '#modules/organizer-hub/change';
import { saidText } from '#shared/api/refusal';
import { REFUSAL_TEXTS } from '#shared/api/refusal-texts';
import { anything, filledText, list, read, readOr, record } from '#shared/lib/reading';
import { isOneOf } from '#shared/lib/records';

/** Error codes about events and tournaments for which we have texts. */
const EVENT_ERRORS = [
  'managed_by_tournament',
  'event_draft',
  'already_linked',
  'series_event',
  'cannot_unpublish',
  'use_tournament_signup',
  'tournament_linked',
  'invalid_fee',
  'connect_not_ready',
  'fee_locked',
  'already_published',
  'tournaments_unavailable',
  'no_payment_method',
  'pending_tournament_requires_draft',
  'invalid_status',
  'shop_not_approved',
  'tournament_closed',
  'billing_unavailable',
] as const satisfies (keyof typeof REFUSAL_TEXTS)[];

/** The service's answer if the settings of the tournament are invalid. */
const TournamentProblems = record({ errors: list(anything) });
const Described = record({ message: filledText });

/** Shows only as many errors as can be fixed at once. */
const PROBLEMS_SHOWN = 4;

function problemText(problem: unknown): string[] {
  if (typeof problem === 'string') return [problem];
  const { success, output } = read(Described, problem);
  return success ? [output.message] : [];
}

/** The error text for a request about an event or its tournament. */
export function eventErrorText(answer: ApiResult, fallback: string): string {
  const { errors } = readOr(TournamentProblems, answer.data, { errors: [] });
  const problems = errors.slice(0, PROBLEMS_SHOWN).flatMap(problemText);
  if (problems.length > 0) return `Tournament settings: ${problems.join(' ')}`;
  const said = saidText(answer.data);
  return isOneOf(EVENT_ERRORS, said) ? REFUSAL_TEXTS[said] : hubApiErrorText(answer, fallback);
}
