/*
 * Serves the calls with which shop staff create, edit, publish and delete events, link tournaments
 * to them, and page through drafts and past events. Each call first finds the shop and checks a
 * right for it, then finds the event within that shop. A draft can carry settings for a tournament
 * in pendingTournament; publishing starts that tournament and clears the field. Edits pass through
 * readEventChanges() before they are assigned, and steps that depend on the old event run before
 * the assignment.
 */
import {
  EventBody,
  type EventDraftsAnswer,
  type EventRecord,
  type EventTournamentAnswer,
  type PastEventsAnswer,
} from '#shared/api/shop-events';
import type { FieldErrors } from '#shared/api/tournament-calls';
import { isOneOf } from '#shared/lib/records';
import { compareCodeUnits } from '#shared/lib/sorting';
import { sessions } from '../../accounts/sessions';
import { clock } from '../../core/clock';
import type { Ground } from '../../core/family';
import { Refusal } from '../../core/refusal';
import { bodyFields, readBody } from '../../core/request-body';
import { isRefused } from '../../tournaments/tournament-drafts';
import { isBlocked } from '../billing/shop-billing';
import { effectiveActions, type Shop, type ShopEvent } from '../shop';
import { shopBook } from '../shop-book';
import { readEventChanges, refuseEvent, requireUnmanaged } from './event-changes';
import { eventRecords } from './event-records';
import { leaveDateOut } from './event-series';
import { eventTournaments } from './event-tournaments';
import { newEvent } from './new-event';
import { endOf, isPublished, passOnSeats } from './shop-event';

const PAST_PAGE_SIZE = 20;
const EVENT_STATUSES = ['draft', 'published'] as const;

/** Calls with which a shop's staff creates and edits events. */
export function staffEvents({ http, use }: Ground) {
  const { now } = use(clock);
  const { member } = use(sessions);
  const { existing, requireRight, shopFor } = use(shopBook);
  const { staffEventOf, summaryOf } = use(eventRecords);
  const { ofEvent, start, follow, unlink, isRunning } = use(eventTournaments);

  // Searches only the given shop, so an id from another shop is answered with 404 and a right in
  // one shop doesn't reach the events of another.
  function eventIn({ events }: Shop, id: string): ShopEvent {
    const event = events.find((candidate) => candidate.id === id);
    if (!event) throw new Refusal(404, 'This event no longer exists.');
    return event;
  }

  // Called only when an event is being published, so a blocked shop can still save drafts.
  function requireOpenToNewEvents(shop: Shop): void {
    if (isBlocked(shop)) throw new Refusal(409, 'shop_billing_blocked');
  }

  http.get('/api/shops/:id/events/:event', member, (c) => {
    const shop = shopFor(c.req.param('id'), c.var.account.player.id, 'event.edit');
    return c.json<EventRecord>(staffEventOf(eventIn(shop, c.req.param('event'))));
  });

  http.post('/api/shops/:id/events', member, async (c) => {
    const body = await readBody(c, EventBody);
    const shop = shopFor(c.req.param('id'), c.var.account.player.id, 'event.create');
    // Without a status the event is published at once; a draft must be asked for.
    const status = body.status ?? 'published';
    if (!isOneOf(EVENT_STATUSES, status)) refuseEvent(400, 'invalid_status');
    const pendingTournament = body.pendingTournament ?? null;
    if (status === 'published') requireOpenToNewEvents(shop);
    // Only drafts can hold a pending tournament, because it is started by the call that publishes
    // the draft.
    if (status === 'published' && pendingTournament) refuseEvent(409, 'pending_tournament_requires_draft');
    // The null tells readEventChanges() that there is no event yet.
    const { title = '', startDate = '', ...changes } = readEventChanges(body, shop, null);
    const event = newEvent(shop, { ...changes, title, startDate, status, pendingTournament });
    shop.events.push(event);
    return c.json<EventRecord>(staffEventOf(event), 201);
  });

  http.patch('/api/shops/:id/events/:event', member, async (c) => {
    const { player } = c.var.account;
    const body = await readBody(c, EventBody);
    const { status, pendingTournament, ...changed } = body;
    const isPublishing = status === 'published';
    // The shop is fetched without a check of rights, because which right is needed depends on the
    // body.
    const shop = existing(c.req.param('id'));
    // Publishing a draft also works with the right to create events; other changes need the right to edit them.
    const onlyPublishes = isPublishing && Object.keys(changed).length === 0;
    const mayPublish = effectiveActions(shop, player.id).includes('event.create');
    // A body with only the status passes with the right to create events. If it also has a title,
    // the right to edit is required. Tournament settings were taken out of the other changes
    // above, so they don't count as an edit here.
    if (!onlyPublishes || !mayPublish) requireRight(shop, player.id, 'event.edit');
    const event = eventIn(shop, c.req.param('event'));

    if (status !== undefined && !isOneOf(EVENT_STATUSES, status)) refuseEvent(400, 'invalid_status');
    if (isPublished(event)) {
      // A published event refuses any status, even the one it has, so that its tournament can't be
      // started twice by publishing again. Edits have to leave the status out.
      if (status) refuseEvent(409, isPublishing ? 'already_published' : 'cannot_unpublish');
      if (pendingTournament) refuseEvent(409, 'pending_tournament_requires_draft');
    }
    if (ofEvent(event)) requireUnmanaged(body);
    if (isPublishing) requireOpenToNewEvents(shop);
    const changes = readEventChanges(body, shop, event);
    // Has to come before the assignment, while the event still has its old start date.
    if (changes.startDate && changes.startDate !== event.startDate) leaveDateOut(event);
    // A higher capacity also frees seats. If it goes from 8 to 10 in a full event with three
    // people waiting, the first two move up.
    passOnSeats(event, () => {
      // Spreading false into the event adds nothing, so an omitted pendingTournament stays as it
      // is, while null clears it.
      Object.assign(event, changes, pendingTournament !== undefined && { pendingTournament });
    });
    // Runs after the assignment, so that it gets the event with its new values.
    follow(event);
    if (!isPublishing) return c.json<EventRecord>(staffEventOf(event));

    // Started before the status changes. If the tournament is refused, the event stays a draft and
    // keeps its pending settings for another try.
    const tournament = event.pendingTournament && start(event, event.pendingTournament, player);
    // The other changes are saved anyway, so that only the tournament must be corrected.
    if (tournament && isRefused(tournament)) return c.json<FieldErrors>(tournament, 400);
    // Clearing the settings keeps the rule that a published event has no pending tournament.
    Object.assign(event, { status, pendingTournament: null });
    return c.json<EventRecord>({
      ...staffEventOf(event),
      ...(tournament && { tournamentId: tournament.id }),
    });
  });

  http.delete('/api/shops/:id/events/:event', member, (c) => {
    const shop = shopFor(c.req.param('id'), c.var.account.player.id, 'event.delete');
    const event = eventIn(shop, c.req.param('event'));
    // Checked before anything is touched, so a refused deletion leaves the series, the link and
    // the list unchanged.
    if (isRunning(event)) refuseEvent(409, 'tournament_linked');
    leaveDateOut(event);
    unlink(event);
    shop.events = shop.events.filter((other) => other !== event);
    return c.body(null, 204);
  });

  http.post('/api/shops/:id/events/:event/tournament', member, async (c) => {
    const { player } = c.var.account;
    const fields = await bodyFields(c);
    const shop = shopFor(c.req.param('id'), player.id, 'event.create');
    const event = eventIn(shop, c.req.param('event'));
    // A draft can't start a tournament directly; its settings wait in pendingTournament until it
    // is published.
    if (!isPublished(event)) refuseEvent(409, 'event_draft');
    const tournament = start(event, fields, player);
    if (isRefused(tournament)) return c.json<FieldErrors>(tournament, 400);
    return c.json<EventTournamentAnswer>({ id: tournament.id }, 201);
  });

  http.delete('/api/shops/:id/events/:event/tournament', member, (c) => {
    const shop = shopFor(c.req.param('id'), c.var.account.player.id, 'event.edit');
    // Only the link is given up; the event stays in the shop's list.
    unlink(eventIn(shop, c.req.param('event')));
    return c.body(null, 204);
  });

  http.get('/api/shops/:id/event-drafts', member, (c) => {
    const { events } = shopFor(c.req.param('id'), c.var.account.player.id, 'event.create');
    return c.json<EventDraftsAnswer>({
      drafts: events
        .filter((event) => !isPublished(event))
        .map(({ id, title, startDate, endDate, eventType, pendingTournament }) => ({
          id,
          title,
          startDate,
          endDate,
          eventType,
          hasPendingTournament: pendingTournament !== null,
        })),
    });
  });

  /** Latest first. The cursor names the last event that was sent; others may have begun at the same time. */
  const placeOf = ({ startDate, id }: ShopEvent) => `${startDate} ${id}`;

  http.get('/api/shops/:id/past-events', member, (c) => {
    const { events } = shopFor(c.req.param('id'), c.var.account.player.id, 'event.edit');
    const cursor = c.req.query('cursor');
    // The cursor is compared by code units, like the sort, so a page begins right after the last
    // event sent. Two events with the same start are told apart by their ids. The filters return a
    // new array, so sorting doesn't reorder the shop's own events.
    const past = events
      .filter((event) => isPublished(event) && endOf(event) <= now().getTime())
      .filter((event) => !cursor || placeOf(event) < cursor)
      .sort((a, b) => compareCodeUnits(placeOf(b), placeOf(a)));
    const page = past.slice(0, PAST_PAGE_SIZE);
    const last = page.at(-1);
    // The cursor is null once nothing is left: 45 past events give pages of 20, 20 and 5, and
    // exactly 20 give one page with no empty one after it.
    return c.json<PastEventsAnswer>({
      events: page
        .map((event) => summaryOf(event))
        .map((event) => ({ ...event, registrations: event.counts })),
      nextCursor: last && past.length > page.length ? placeOf(last) : null,
    });
  });
}
