import { broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { shopPath } from '#modules/kit/frame/shop-path';
import { hubApiErrorText } from '#modules/organizer-hub/change';
import { type ShopVisit, shopAllows } from '#modules/organizer-hub/hub';
import { hubEventZone } from '#modules/organizer-hub/hub-texts';
import type { CardList, HeroNames } from '#shared/api/encyclopedia';
import type { PayoutStatus } from '#shared/api/shop-billing';
import { EventRecord } from '#shared/api/shop-events';
import { mergeChanges } from '#shared/lib/merging';
import { draftFromEventRecord, type EventDraft, newEventDraft } from './event-draft';
import type { EventTournamentBody } from './tournament-body';

/** The place (see `changes.ts`) that shows the results of the editor's requests. */
export const EDITOR = 'event';

/** Null until loaded. */
type Coming<T> = T | null | 'failed';

/** A tournament that must still be created for an existing event. */
export interface TournamentRequest {
  body: EventTournamentBody;
  /** The entry fee; null for free entry. */
  cents: number | null;
  /** Shown when everything has succeeded. */
  text: string;
}

interface EventEditState {
  /** The event as stored on the service. Null for a new one. */
  event: EventRecord | null;
  /** The draft before the user's changes. */
  original: EventDraft | null;
  /** Null until the event is loaded. */
  draft: EventDraft | null;
  /** Why the event could not be loaded, or "". */
  error: string;
  isSaving: boolean;
  heroSearch: string;
  heroes: Coming<HeroNames['names']>;
  cardSearch: string;
  cards: Coming<CardList['cards']>;
  /** Set at the first request, which is never repeated. */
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

export function eventPath(visit: ShopVisit, ...parts: readonly string[]): string {
  const id = editor(visit).event?.id ?? visit.place.id;
  return shopPath(visit.shop.id, 'events', id, ...parts);
}

export function mayUseEditor({ shop, place }: ShopVisit): boolean {
  return shopAllows(shop, place.id === '' ? 'event.create' : 'event.edit');
}

/** Whether the user may add a tournament to the event. */
export function mayAddTournament(visit: ShopVisit): boolean {
  const { event } = editor(visit);
  return !event?.tournament && !event?.seriesId && shopAllows(visit.shop, 'event.create');
}

/** Loads the event and keeps unsaved changes. Returns whether it succeeded. */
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

/** Shows a newer version of the event, with the unsaved changes merged into it. */
export function showEvent(visit: ShopVisit, event: EventRecord): void {
  const own = editor(visit);
  const theirs = draftFromEventRecord(event, hubEventZone(visit.record, event));
  const draft = mergeChanges(own.original ?? theirs, own.draft ?? theirs, theirs);
  Object.assign(own, { event, original: theirs, draft: structuredClone(draft) });
}
