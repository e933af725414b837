import { hubApiErrorText } from '#shared/hub-ui/change';
import { either, filledText, list, read, record } from '#shared/lib/reading';
import { isRecord, ownValue } from '#shared/lib/records';
import type { ApiResult } from '#shared/ui/page-module/host-api';

export const MANAGED_BY_TOURNAMENT =
  'This event runs a tournament, so its format, bans, prizes, seats and approval are set on the tournament.';

/** What is said where the service only names what was wrong. */
const EVENT_ERROR_TEXTS: Readonly<Record<string, string>> = {
  managed_by_tournament: MANAGED_BY_TOURNAMENT,
  event_draft: 'This event is still a draft. Publish it first.',
  already_linked: 'This event already runs a tournament.',
  series_event: 'Events in a repeating series can not run a tournament.',
  cannot_unpublish: 'A published event can not go back to a draft.',
  use_tournament_signup: 'This event runs a tournament. Sign up on the tournament page.',
  tournament_linked: 'This event runs a tournament that has not finished. Unlink it first.',
  invalid_fee: 'That entry fee is not allowed.',
  connect_not_ready: 'Set up payouts in Billing to charge entry.',
  fee_locked: 'The entry fee can not change once someone has paid.',
  already_published: 'This event is already published.',
  tournaments_unavailable: 'Tournaments are not available right now. Try again in a moment.',
  no_payment_method: 'Add a payment method in Billing to charge entry.',
  pending_tournament_requires_draft: 'Tournament settings can only be saved on a draft.',
  invalid_status: 'That event status is not allowed.',
  shop_not_approved: 'This shop has to be approved before it can run tournaments.',
  tournament_closed: 'That tournament is closed.',
  billing_unavailable: 'Billing is unavailable right now. Try again in a moment.',
};

/** What is wrong with the tournament that an event should run. */
const TournamentProblems = record({ errors: list(either(filledText, record({ message: filledText }))) });

/** No more are said than somebody can mend at once. */
const PROBLEMS_SHOWN = 4;

/** What is said of a refused event or of its tournament. */
export function eventErrorText(answer: ApiResult, fallback: string): string {
  const { data } = answer;
  const { success, output } = read(TournamentProblems, data);
  if (success && output.errors.length > 0) {
    const texts = output.errors.map((problem) => (typeof problem === 'string' ? problem : problem.message));
    return `Tournament settings: ${texts.slice(0, PROBLEMS_SHOWN).join(' ')}`;
  }
  return ownValue(EVENT_ERROR_TEXTS, isRecord(data) && data.error) ?? hubApiErrorText(answer, fallback);
}
