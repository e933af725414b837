import { broughtAtOnce } from '#modules/kit/frame/at-once';
import { say } from '#modules/kit/frame/changes';
import { replace, sendEdit } from '#modules/kit/frame/edits';
import { broughtBy } from '#modules/kit/frame/host-api';
import { Problem } from '#modules/kit/frame/problem';
import { shopPath } from '#modules/kit/frame/shop-path';
import type { Message } from '#modules/kit/pieces/notices';
import { type ShopVisit, shopAllows } from '#modules/organizer-hub/hub';
import { type EventBody, EventRecord, EventTournamentAnswer } from '#shared/api/shop-events';
import { parseDollars } from '#shared/lib/money';
import { partOf } from '#shared/lib/reading';
import {
  EDITOR,
  editor,
  eventPath,
  loadEvent,
  mayAddTournament,
  mayUseEditor,
  showEvent,
  type TournamentRequest,
} from './edited-event';
import { changesOf, type EventSetting, NOT_WITH_TOURNAMENT, validateEventDraft } from './event-body';
import type { EventDraft } from './event-draft';
import { eventErrorText } from './event-errors';
import { isOtherBoardGame, tournamentGameType } from './event-games';
import { customTournamentsAllowed } from './event-rules';
import { buildTournamentBody, type EventTournamentBody } from './tournament-body';

const EventPart = partOf(EventRecord);

/** Up to five digits of dollars: a longer amount is a typing error. */
const ENTRY_FEE = /^\d{1,5}(?!\d)/;

/** Saves the event. As a draft it is only visible to the staff until it is published. */
export function saveEvent(visit: ShopVisit, asDraft: boolean): Promise<void> {
  return whileSaving(visit, () => save(visit, asDraft));
}

/** Retries to create the tournament of an event that has already been saved. */
export function retryTournament(visit: ShopVisit): Promise<void> {
  const { retry } = editor(visit);
  return whileSaving(visit, async () => retry && createEventTournament(visit, retry));
}

async function whileSaving(visit: ShopVisit, task: () => Promise<Message | null>): Promise<void> {
  const own = editor(visit);
  if (own.isSaving || !mayUseEditor(visit)) return;
  own.isSaving = true;
  say(visit, EDITOR, null);
  try {
    say(visit, EDITOR, await task());
  } finally {
    own.isSaving = false;
  }
}

/** Sends the changes relative to the current version of the event, and updates the form if others have changed it. */
function sendChanges(visit: ShopVisit, known: EventRecord, asDraft: boolean) {
  const { host } = visit;
  return sendEdit(host, {
    path: eventPath(visit),
    known,
    newest: () => broughtAtOnce(host.api('GET', eventPath(visit)), EventRecord),
    body(newest) {
      if (newest !== known) showEvent(visit, newest);
      const plan = planOf(visit, asDraft);
      return plan instanceof Problem ? plan : plan.body;
    },
  });
}

async function save(visit: ShopVisit, asDraft: boolean): Promise<Message | null> {
  const own = editor(visit);
  const plan = planOf(visit, asDraft);
  if (plan instanceof Problem) return plan;
  const { body, tournament, cents } = plan;
  const before = own.event;
  const hasChanges = Object.keys(body).length > 0;
  if (!hasChanges && !tournament) return { tone: 'neutral', text: 'No changes to save.' };

  if (hasChanges) {
    const request = before
      ? sendChanges(visit, before, asDraft)
      : visit.host.api('POST', shopPath(visit.shop.id, 'events'), body);
    const answer = await visit.frame.ask(request);
    if (!answer || answer instanceof Problem) return answer;
    const event = before ? null : broughtBy(answer, EventRecord);
    if (!answer.ok || (!before && !event && tournament && !asDraft)) {
      return refusal(eventErrorText(answer, `Could not ${before ? 'save' : 'create'} the event`));
    }
    // From now on, saving again must change this event instead of creating another one.
    if (event) showEvent(visit, event);
    if (before) {
      const told = broughtBy(answer, EventPart);
      Object.assign(own, {
        event: { ...(own.event ?? before), ...told },
        original: structuredClone(own.draft),
      });
    }
  }
  const text = textFor(before?.status, asDraft);
  if (!tournament || asDraft) return leave(visit, text);
  if (before?.status === 'draft') {
    const { tournamentId, createdTournament } = own.event ?? {};
    return chargeEntry(visit, tournamentId || createdTournament?.id, cents, text);
  }
  return createEventTournament(visit, { body: tournament, cents, text });
}

function textFor(before: EventRecord['status'] | undefined, asDraft: boolean): string {
  if (asDraft) return 'Draft saved.';
  if (before === 'draft') return 'Event published.';
  return before ? 'Event saved.' : 'Event created.';
}

interface Plan {
  /** The request body for the event, only with changes if it exists already. */
  body: EventBody;
  /** The tournament to create, or null. */
  tournament: EventTournamentBody | null;
  cents: number | null;
}

/** Validates the form and prepares the requests. */
function planOf(visit: ShopVisit, asDraft: boolean): Plan | Problem {
  const { event, original, draft, payouts } = editor(visit);
  if (!draft) return new Problem('', 'The event has not loaded yet.');
  const isDraft = event?.status === 'draft';
  /** The tournament of a draft is created when the event is published. */
  const isPlanned = asDraft || isDraft;
  const runs = mayAddTournament(visit) && draft.runsTournament;
  /** Without permission to create events, the tournament of a draft can't be changed. */
  const isOthers = isDraft && event.pendingTournament !== null && !shopAllows(visit.shop, 'event.create');

  const setting: EventSetting = {
    original,
    tournament: event?.tournament ? 'linked' : runs || isOthers ? 'planned' : 'none',
    clearsLater: event !== null && !isDraft,
  };
  const body = validateEventDraft(draft, setting);
  if (body instanceof Problem) return body;

  const tournament = runs ? tournamentOf(visit, draft, isPlanned) : null;
  if (tournament instanceof Problem) return tournament;
  const cents = runs && payouts === 'enabled' ? entryFeeOf(draft) : null;
  if (cents instanceof Problem) return cents;

  const hasPlan = Boolean(tournament ?? event?.pendingTournament);
  return {
    body: {
      ...(event ? changesOf(body, storedBody(event, original)) : body),
      ...(isPlanned && { status: asDraft ? 'draft' : 'published' }),
      ...(isPlanned && !isOthers && hasPlan && { pendingTournament: tournament && { ...tournament } }),
    },
    tournament,
    cents,
  };
}

/** The request body for the tournament, or a `Problem`. */
function tournamentOf(
  { shop }: ShopVisit,
  draft: EventDraft,
  isPlanned: boolean,
): EventTournamentBody | Problem {
  const allowsCustom = !isPlanned && customTournamentsAllowed(shop);
  if (isPlanned && isOtherBoardGame(draft.game)) {
    return new Problem(
      'runsTournament',
      'Custom tournaments cannot be saved in a draft. Turn the tournament off, or publish the event first and then add it.',
    );
  }
  if (!tournamentGameType(draft.game, allowsCustom)) {
    return new Problem(
      'game',
      'This game cannot run a tournament. Pick a game that can, or turn the tournament off.',
    );
  }
  return buildTournamentBody(draft, allowsCustom);
}

/** In cents; null for free entry. */
function entryFeeOf({ tFee }: EventDraft): number | null | Problem {
  const fee = tFee.trim().replace(/^\$/, '');
  if (fee === '') return null;
  const cents = ENTRY_FEE.test(fee) ? parseDollars(fee) : null;
  return cents ?? new Problem('tFee', 'Enter the entry fee as a dollar amount, like 5 or 5.50.');
}

/** The stored event as a request body, to compare with. */
function storedBody(event: EventRecord, original: EventDraft | null): EventBody {
  const stored = original && validateEventDraft(original, storedSetting(event, original));
  return stored && !(stored instanceof Problem) ? stored : {};
}

function storedSetting(event: EventRecord, original: EventDraft): EventSetting {
  const isPlanned = event.status === 'draft' && event.pendingTournament !== null;
  return { original, tournament: event.tournament ? 'linked' : isPlanned ? 'planned' : 'none' };
}

async function createEventTournament(visit: ShopVisit, request: TournamentRequest): Promise<Message | null> {
  const own = editor(visit);
  const { host, frame } = visit;
  const answer = await frame.ask(host.api('POST', eventPath(visit, 'tournament'), request.body));
  if (!answer) return null;
  own.retry = answer.ok ? null : request;
  if (!answer.ok) {
    const text = eventErrorText(answer, 'Could not create the tournament');
    return refusal(`${text} The event was created without the tournament.`);
  }
  const { event } = own;
  if (event && (event.cost || event.recurring || event.agenda.length > 0)) {
    await frame.ask(replace(host, 'PATCH', eventPath(visit), NOT_WITH_TOURNAMENT));
  }
  return chargeEntry(visit, broughtBy(answer, EventTournamentAnswer)?.id, request.cents, request.text);
}

/** Last step: sets the entry fee and closes the editor. If that fails, the editor stays open and shows the error. */
async function chargeEntry(
  visit: ShopVisit,
  tournamentId: string | undefined,
  cents: number | null,
  text: string,
): Promise<Message | null> {
  const error = cents ? await setEntryFee(visit, tournamentId, cents) : '';
  if (!error) return leave(visit, text);
  // Reload the event: everything except the fee was saved.
  editor(visit).draft = null;
  void loadEvent(visit);
  return refusal(`${text} The entry fee was not set: ${error} Set it under Billing.`);
}

async function setEntryFee(visit: ShopVisit, id: string | undefined, cents: number): Promise<string> {
  if (!id) return 'Its tournament could not be found.';
  const path = shopPath(visit.shop.id, 'tournaments', id, 'entry-fee');
  const answer = await visit.frame.ask(visit.host.api('PUT', path, { cents }));
  return !answer || answer.ok ? '' : eventErrorText(answer, 'Could not set the entry fee');
}

/** Returns to the host's list of events, with this one selected. */
async function leave(visit: ShopVisit, text: string): Promise<null> {
  visit.host.announce(text);
  visit.go('events', null, { id: editor(visit).event?.id });
  if (visit.frame.isOpen) await visit.refresh();
  return null;
}

function refusal(text: string): Message {
  return { tone: 'error', text };
}
