/*
 * Lists a shop's unpublished events and publishes them. The state kept for a visit starts with a
 * null list, which loadDrafts turns into an array or 'failed', and drawDrafts chooses between
 * skeleton, retry notice, empty text and rows by it. Publishing sends a PATCH for one draft and
 * translates a refusal by its name. Success sets the list back to null, which is what loadTab in
 * the event list looks for before it fetches the drafts again.
 */
import { changeHandler, isBusy, outcome } from '#modules/kit/frame/changes';
import { whenText } from '#modules/kit/frame/event-words';
import { type ApiResult, broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { pageEvents } from '#modules/kit/frame/page-events';
import { shopPath } from '#modules/kit/frame/shop-path';
import { term } from '#modules/kit/frame/term';
import { failed } from '#modules/kit/pieces/notices';
import { row } from '#modules/kit/pieces/row';
import { btn, empty, pill, skeleton } from '#modules/store-hub/kit/pieces';
import { can } from '#modules/store-hub/kit/rights';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { refusalName } from '#shared/api/refusal';
import { EventDraftsAnswer } from '#shared/api/shop-events';
import { eventTypeLabel } from '#shared/events/event-types';
import { html, type Markup } from '#shared/lib/markup';
import type { Read } from '#shared/lib/reading';
import { ownValue } from '#shared/lib/records';
import { shopTimeZone } from '#shared/times/zones';
import { editorButton } from './editor-button';
import { eventRowEvents } from './event-row';
import { eventPath, eventsChanged } from './shop-events';

type Draft = Read<typeof EventDraftsAnswer>['drafts'][number];

/**
 * One place for the publishing of all drafts, so isBusy and outcome refer to the same change
 * whichever row started it. The result appears once, above the rows.
 */
const PUBLISHING = 'drafts';

/**
 * The id in `publishing` stays set after the change has ended, so it means something only together
 * with isBusy, as in drawDraft.
 */
export const drafts = kept((_: StoreVisit) => ({
  /** Null until loaded. */
  list: null as Draft[] | 'failed' | null,
  /** Id of the draft that is being published. */
  publishing: '',
}));

/**
 * Keyed by the name that refusalName reads from the answer. A name without an entry gets
 * USUAL_REFUSAL.
 */
const DRAFT_PUBLISH_ERROR_TEXTS: Readonly<Record<string, string>> = {
  EMAIL_UNVERIFIED: 'Verify your email address before publishing an event that runs a tournament.',
  TOS_REQUIRED: 'Accept the Terms of Service before publishing.',
  series_event: 'Events in a repeating series run no tournament of their own.',
  managed_by_tournament: 'This event is managed by its tournament. Change those details in the tournament.',
  event_draft: 'Publish this draft first.',
  already_linked: 'This event already runs a tournament.',
  link_failed: "The tournament couldn't be linked to the event. Try again.",
  tournaments_unavailable: 'Tournaments are unavailable right now. Try again later.',
  invalid_status: 'This draft can no longer be published from here.',
};
const USUAL_REFUSAL =
  "Couldn't publish this draft. Check its tournament settings in the editor, then try again.";

/**
 * An answer with the error "series_event" gives the sentence about repeating series, for example.
 */
const refusalOf = ({ data }: ApiResult) =>
  ownValue(DRAFT_PUBLISH_ERROR_TEXTS, refusalName(data)) ?? USUAL_REFUSAL;

const on = pageEvents<StoreVisit>()({
  actions: {
    'load-drafts': (_, visit) => loadDrafts(visit),

    'publish-draft': changeHandler<{ id: string }, StoreVisit>({
      place: PUBLISHING,
      // The id is stored before the request starts, so that the right row can say "Publishing…"
      // while it runs.
      async send({ id }, visit) {
        drafts(visit).publishing = id;
        const answer = await visit.api('PATCH', eventPath(visit, id), { status: 'published' });
        // Another member has published it already, which counts as success.
        const isDone = answer.status === 409 && refusalName(answer.data) === 'already_published';
        // Status and data stay as they came and only `ok` is overridden. A 409 named
        // already_published thus goes on to `done` and the reload, while a 409 with another name
        // remains a failure and is worded by refusalOf.
        return { ...answer, ok: answer.ok || isDone };
      },
      failure: refusalOf,
      done(_, visit) {
        // The published draft no longer belongs in the list. An array left here would keep loadTab
        // from fetching a new one.
        drafts(visit).list = null;
      },
      reloads: eventsChanged,
    }),
  },
});

export const draftEvents = on;

export async function loadDrafts(visit: StoreVisit): Promise<void> {
  // Without the right to create events nothing is requested and the list stays null; drawEventList
  // doesn't offer the drafts tab then.
  if (!can(visit.viewerCan, 'event.create')) return;
  const own = drafts(visit);
  // Lets the skeleton take the place of old rows, or of the failure notice after "Try Again",
  // during the request.
  own.list = null;
  const answer = await visit.frame.ask(visit.api('GET', shopPath(visit.shopId, 'event-drafts')), 'drafts');
  // Without an answer the list stays null. An answer that brings no drafts in the expected form
  // becomes 'failed' rather than an empty array, which would claim that there are no drafts.
  if (answer) own.list = broughtBy(answer, EventDraftsAnswer)?.drafts ?? 'failed';
}

/** Unpublished events, visible only to staff. */
export function drawDrafts(visit: StoreVisit): Markup {
  const { list } = drafts(visit);
  if (list === null) return skeleton(3);
  if (list === 'failed') {
    return failed("We couldn't load your drafts.", on.action('load-drafts'), 'Try Again');
  }
  if (list.length === 0) return empty('No drafts. Save a draft from the event editor to finish it later.');
  return html`
    <div class="qlmr-sh-notices">${outcome(visit, PUBLISHING)}</div>
    ${list.map((draft) => drawDraft(visit, draft))}`;
}

/**
 * While one draft is being published, the publish buttons of all rows are disabled, but only the
 * row with the stored id says "Publishing…". Edit uses the action of the ordinary event rows, so
 * drafts open in the same editor.
 */
function drawDraft(visit: StoreVisit, draft: Draft): Markup {
  const { id, title, startDate, endDate, eventType, hasPendingTournament } = draft;
  const isPublishing = isBusy(visit, PUBLISHING);
  return row({
    key: id,
    title: title || 'Untitled event',
    meta: whenText(startDate, endDate, shopTimeZone(visit.shop), 'short') || 'No date yet',
    badges: html`
      ${eventType && pill('', eventTypeLabel(eventType))}
      ${hasPendingTournament && pill('', 'Runs a tournament')}`,
    right: isPublishing && drafts(visit).publishing === id && 'Publishing…',
    action: html`
      <div class="qlmr-actions">
        ${editorButton(visit, id, 'Edit', { small: true, on: eventRowEvents.action('edit-event', { id }) })}
        ${btn(term('publish'), { kind: 'primary', small: true, disabled: isPublishing, on: on.action('publish-draft', { id }) })}
      </div>`,
  });
}
