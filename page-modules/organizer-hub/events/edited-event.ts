import { broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { hubApiErrorText } from '#modules/organizer-hub/change';
import { type ShopVisit, shopAllows, shopPath } from '#modules/organizer-hub/hub';
import { hubEventZone } from '#modules/organizer-hub/hub-texts';
import type { CardList, HeroNames } from '#shared/api/encyclopedia';
import type { PayoutStatus } from '#shared/api/shop-billing';
import { EventRecord } from '#shared/api/shop-events';
import { mergeChanges } from '#shared/lib/merging';
import { draftFromEventRecord, type EventDraft, newEventDraft } from './event-draft';
import type { EventTournamentBody } from './tournament-body';

/** Where it is said what came of the editor's requests. */
export const EDITOR = 'event';

/** Null until it has come. */
type Coming<T> = T | null | 'failed';

/** A tournament that an event, which is there already, still has to get. */
export interface TournamentRequest {
  body: EventTournamentBody;
  /** What entry is to cost. */
  cents: number | null;
  /** Said once all is done. */
  text: string;
}

interface EventEditState {
  /** As the service has it; null for a new one, too. */
  event: EventRecord | null;
  /** What the draft was made of. */
  original: EventDraft | null;
  /** Null until the event has come. */
  draft: EventDraft | null;
  /** Why it didn't come when it was last asked for. */
  error: string;
  isSaving: boolean;
  heroSearch: string;
  heroes: Coming<HeroNames['names']>;
  cardSearch: string;
  cards: Coming<CardList['cards']>;
  /** They are asked for once. */
  hasAskedForCards: boolean;
  payouts: PayoutStatus | null;
  retry: TournamentRequest | null;
}

export const editor = kept(
  ({ place }: ShopVisit): EventEditState => ({
    event: null,
    original: null,
    draft: place.id === '' ? newEventDraft() : null,
    error: '',
    isSaving: false,
    heroSearch: '',
    heroes: null,
    cardSearch: '',
    cards: null,
    hasAskedForCards: false,
    payouts: null,
    retry: null,
  }),
);

export function eventPath(visit: ShopVisit, path = ''): string {
  const id = editor(visit).event?.id ?? visit.place.id;
  return shopPath(visit, `/events/${encodeURIComponent(id)}${path}`);
}

export function mayUseEditor({ shop, place }: ShopVisit): boolean {
  return shopAllows(shop, place.id === '' ? 'event.create' : 'event.edit');
}

/** Whether the event could get a tournament of its own. */
export function mayAddTournament(visit: ShopVisit): boolean {
  const { event } = editor(visit);
  return !event?.tournament && !event?.seriesId && shopAllows(visit.shop, 'event.create');
}

/** Loads the event, and answers whether it came. What was changed in the form since stays. */
export async function loadEvent(visit: ShopVisit): Promise<boolean> {
  const own = editor(visit);
  own.error = '';
  const answer = await visit.frame.ask(visit.host.api('GET', eventPath(visit)), EDITOR);
  if (!answer) return false;
  const event = broughtBy(answer, EventRecord);
  const isRight = event?.id === (own.event?.id ?? visit.place.id) && event.shopId === visit.shop.id;
  if (isRight) showEvent(visit, event);
  else own.error = answer.ok ? 'Event not found.' : hubApiErrorText(answer, 'Could not load the event');
  return isRight;
}

/** Goes on with the event as the service has it now. */
export function showEvent(visit: ShopVisit, event: EventRecord): void {
  const own = editor(visit);
  const theirs = draftFromEventRecord(event, hubEventZone(visit.record, event));
  const draft = mergeChanges(own.original ?? theirs, own.draft ?? theirs, theirs);
  Object.assign(own, { event, original: theirs, draft: structuredClone(draft) });
}
