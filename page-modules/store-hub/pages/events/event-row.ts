/*
 * Draws one event as a row, with its date, badges, seats and the actions that the viewer's rights
 * allow. Editing and sign-ups only change the URL parameters, which makes the page open the editor
 * in place of the list. Deleting asks first, sends the request, and reloads the events on success.
 * Past events use the same row with less in it, and a linked tournament replaces the event's own
 * seats and approval badge with its links.
 */
import { changeHandler } from '#modules/kit/frame/changes';
import { dayBlock, seatsText, whenText } from '#modules/kit/frame/event-words';
import { pageEvents } from '#modules/kit/frame/page-events';
import { term } from '#modules/kit/frame/term';
import { menu, menuItem } from '#modules/kit/pieces/menu';
import { row } from '#modules/kit/pieces/row';
import { consoleLink, eventPills, signUpLink } from '#modules/store-hub/event-pills';
import { link } from '#modules/store-hub/kit/links';
import { btn, pill } from '#modules/store-hub/kit/pieces';
import { can } from '#modules/store-hub/kit/rights';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { errorText } from '#shared/api/refusal';
import { eventTypeLabel } from '#shared/events/event-types';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { shopTimeZone } from '#shared/times/zones';
import { editorButton } from './editor-button';
import { isOnScreensAt, onScreensText } from './event-screens';
import { eventPath, eventsChanged, known, type ListedEvent, signedUp } from './shop-events';

const REFUSALS = {
  tournament_linked: "This event's tournament is still running. Finish or cancel it first.",
};

const on = pageEvents<StoreVisit>()({
  actions: {
    'edit-event': ({ id }: { id: string }, { nav }) => nav.setParams({ id }),
    'sign-ups': ({ id }: { id: string }, { nav }) => nav.setParams({ id, tab: 'registrations' }),

    'delete-event': changeHandler<{ id: string; name: string; tournament?: string }, StoreVisit>({
      // A place of its own for each event keeps the deletion of one row apart from that of
      // another, unlike the publishing of drafts.
      place: ({ id }) => `event ${id}`,
      // Any non-empty `tournament` adds the sentences about the linked tournament; drawActions
      // passes "linked" or "".
      ask: ({ name, tournament }) => ({
        message: `Delete "${name}"? Its sign-ups are deleted with it.${
          tournament
            ? ' The linked tournament is not deleted; it is unlinked from this event. An event whose tournament is still running can not be deleted.'
            : ''
        }`,
        yes: 'Delete',
        danger: true,
      }),
      send: ({ id }, visit) => visit.api('DELETE', eventPath(visit, id)),
      failure: "We couldn't delete the event.",
      // A refusal is worded by errorText, which gets REFUSALS for the case that needs its own
      // explanation: a tournament that is still running.
      refused({ data }, { toast }) {
        toast('error', errorText(data, "We couldn't delete the event.", REFUSALS));
        return true;
      },
      done: (_, visit) => visit.toast('ok', 'Event deleted.'),
      reloads: eventsChanged,
    }),
  },
});

export const eventRowEvents = on;

/**
 * `isPast` comes from the tab that draws the row, not from the event's times. It drops the
 * "Happening now" and screen badges, the sign-up link of the tournament and the Edit button.
 */
export function drawEvent(visit: StoreVisit, event: ListedEvent, now: number, isPast = false): Markup {
  const { id, title, startDate, endDate, eventType, games, tournament, requireApproval } = event;
  const zone = shopTimeZone(visit.shop);
  const day = dayBlock(startDate, endDate, zone);
  // Both ends belong to the event: it is running at the very moment it starts and at the moment it
  // ends.
  const isRunning = !isPast && event.startMs <= now && now <= event.endMs;
  // A list of screens that isn't there counts as empty, which gives "" and therefore no badge.
  const screens = !isPast && isOnScreensAt(event, now) ? onScreensText(known(visit).screens ?? []) : '';
  return row({
    key: id,
    ...(day && { date: { month: day.weekday, day: day.day } }),
    title: title || 'Event',
    meta: whenText(startDate, endDate, zone, 'short'),
    badges: html`
      ${eventType && pill('', eventTypeLabel(eventType))}
      ${games[0] && pill('', games[0])}
      ${eventPills(event)}
      ${isRunning && pill('live', 'Happening now')}
      ${requireApproval && !tournament && pill('warn', 'Approval required')}
      ${screens && pill('online', screens)}
      ${!tournament && drawSeats(event)}`,
    action: drawActions(visit, event, isPast),
    className: 'qlmr-sh-event',
  });
}

/**
 * False means that the row shows no seats: the count is null, or it is 0 and there is no capacity
 * to compare it with. A capacity of 0 is treated like none.
 */
function drawSeats(event: ListedEvent): Markup | false {
  const count = signedUp(event);
  const { capacity } = event;
  if (count === null) return false;
  if (!capacity) return count > 0 && html`<span class="qlmr-sh-mut">${seatsText(count)}</span>`;
  // The bar is capped, the texts are not. With 12 sign-ups for 10 spots, `value` is 10, while the
  // label says "12 of 10 spots taken".
  const bar = {
    max: capacity,
    value: Math.min(count, capacity),
    'aria-label': `${count} of ${capacity} spots taken`,
  };
  return html`
    <span class="qlmr-sh-event__seats">
      <progress${attributes(bar)}></progress>
      <span class="qlmr-sh-mut">${seatsText(count, capacity)}</span>
    </span>`;
}

/**
 * Sign-ups get the primary button if the viewer manages registrations; if not, the tournament's
 * sign-up link gets that look. For past events the sign-ups, the console, the public page and
 * Delete remain available.
 */
function drawActions(visit: StoreVisit, event: ListedEvent, isPast: boolean): Markup {
  const { id, title, counts, tournament } = event;
  const { viewerCan, links } = visit;
  const manages = can(viewerCan, 'registrations.manage');
  const pending = counts.pending ?? 0;
  // With 2 pending the button reads "Sign-ups (2 pending)"; with none, or without a pending count,
  // just the term.
  const signUps = pending > 0 ? `${term('signUps')} (${pending} pending)` : term('signUps');
  const publicPage = link(links, 'eventPublic', id);
  // Travels with the delete action so that the question can be worded without looking up the
  // event. An untitled one reads: Delete "this event"?
  const gone = { id, name: title || 'this event', tournament: tournament ? 'linked' : '' };
  return html`
    <div class="qlmr-actions">
      ${manages && editorButton(visit, id, signUps, { kind: 'primary', small: true, on: on.action('sign-ups', { id }) })}
      ${tournament && !isPast && signUpLink(visit, tournament, manages ? {} : { kind: 'primary' })}
      ${tournament && consoleLink(visit, tournament)}
      ${!isPast && can(viewerCan, 'event.edit') && editorButton(visit, id, 'Edit', { small: true, on: on.action('edit-event', { id }) })}
      ${publicPage !== '' && btn('View Public', { small: true, href: publicPage })}
      ${
        can(viewerCan, 'event.delete') &&
        menu({ id: `event-menu-${id}`, label: 'More actions' }, [
          menuItem('Delete', { danger: true, on: on.action('delete-event', gone) }),
        ])
      }
    </div>`;
}
