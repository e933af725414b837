/*
 * Shows one event with its facts, reactions, sign-up, location and related events. The route's id
 * leads to a loader, which shows a skeleton, a failure with a retry, or a notice for an event that
 * doesn't exist, and otherwise hands the detail to the page. The page keeps its own copy of the
 * detail: reactions patch it, while signing up and cancelling load it afresh. The shop's full
 * record is requested separately, and the parts that need it appear once it is there.
 */
import { useState } from 'react';
import { Link, useParams } from 'react-router';
import type { EventReaction, PublicEventDetail } from '#shared/api/shop-events';
import type { ShopRecord } from '#shared/api/shops';
import { hoursRangeText, normalizeAgenda } from '#shared/events/agenda';
import { formatEventWhen } from '#shared/events/event-when';
import { epochMsOrNull, toEpochMs } from '#shared/lib/dates';
import { serviceNow } from '#shared/lib/now';
import { shopRoute } from '#shared/links/place-routes';
import { addressLine } from '#shared/shops/shop-texts';
import { eventTimeZone } from '#shared/times/zones';
import { isRefusal } from '../../core/api/call-service';
import { SERVER_ORIGIN } from '../../core/api/origin';
import { useAnswer } from '../../core/async/use-answer';
import { useFailureText } from '../../core/async/use-task';
import { Panel } from '../../core/kit/layout/panel';
import { EmptyState } from '../../core/kit/notices/empty-state';
import { FailedState } from '../../core/kit/notices/failed-state';
import { FormMessage } from '../../core/kit/notices/form-message';
import { Skeleton } from '../../core/kit/notices/skeleton';
import { OutsideLink } from '../../core/kit/outside-link';
import { reactToEvent } from '../events/event-search';
import { ShopEventRow } from '../events/shop-event-row';
import { NETWORK_ERROR } from '../network-error';
import { CallLink, DirectionsLink, WebsiteLink } from '../shop/shop-actions-row';
import { ShopStatusNotice } from '../shop/shop-badges';
import { ShopPlaceMap } from '../shop/shop-info';
import { fetchShop } from '../shop/shop-requests';
import { EntryPanel, EventHeader, FormatPanel } from './event-facts';
import { EventOwnerTools } from './event-owner-tools';
import { cancelRegistration, fetchEvent, register } from './event-requests';
import { HostPanel } from './host-panel';
import { ShareEventPanel } from './share-event-panel';
import { SignUpPanel } from './sign-up-panel';
import '../shop/shop-detail.css';
import './event-detail.css';

const RELATED_MAX = 5;

/**
 * `kind` names the reaction in the request, and `mark` is the field of `me` that tells whether it
 * is set.
 */
const REACTIONS = [
  { kind: 'like', mark: 'liked', label: '♥ Like' },
  { kind: 'boost', mark: 'boosted', label: '▲ Boost' },
] as const;

/**
 * Shared by the top of the page and the notice for a missing event.
 */
const back = <Link to="/events">← Back to Events</Link>;

/** The public page of one event, with the sign-up. */
export function EventDetailPage() {
  const { eventId } = useParams();
  // The key remounts everything below for another id. Without it, `EventPage` could go on showing
  // its copy of the previous event.
  return eventId ? <LoadedEvent key={eventId} eventId={eventId} /> : <NoEvent />;
}

const NoEvent = () => <EmptyState action={back}>This event no longer exists.</EmptyState>;

function LoadedEvent({ eventId }: { eventId: string }) {
  // The detail is wrapped in an object to tell two cases apart: no answer yet, and an answer
  // without an event. The first shows the skeleton, the second the notice that the event no longer
  // exists.
  const { answer, hasFailed, retry } = useAnswer(eventId, async (signal) => ({
    detail: await fetchEvent(eventId, signal),
  }));
  if (hasFailed) {
    return (
      <FailedState onRetry={retry} retryLabel="Retry">
        Something went wrong loading this event.
      </FailedState>
    );
  }
  if (!answer) return <Skeleton className="qlmr-page" count={3} height="8rem" label="Loading the event…" />;
  return answer.detail ? <EventPage loaded={answer.detail} /> : <NoEvent />;
}

function EventPage({ loaded }: { loaded: PublicEventDetail }) {
  // `loaded` is only the starting value; a later change of the prop would not reach this state.
  const [detail, setDetail] = useState(loaded);
  const [message, setMessage] = useState<string | null>(null);
  const fail = useFailureText(setMessage);
  const [busy, setBusy] = useState<readonly string[]>([]);
  const { event, shop, me } = detail;
  // Only the answer is used here, so a failure to load the shop isn't reported: the page just goes
  // without the owner tools and the related events.
  const { answer: record } = useAnswer(shop.id || null, (signal) => fetchShop(shop.id, signal));
  const zone = eventTimeZone(event, shop);

  /**
   * Runs a task and marks `kind` as busy meanwhile. Errors are shown at the top of the page; `refused` is the text for
   * a refusal by the service.
   */
  async function attempt(kind: string, refused: string, task: () => Promise<void>) {
    // A list, because a like, a boost and a cancellation can run at the same time. Each adds and
    // removes its own kind on top of the latest list, so one that ends doesn't release the others.
    setBusy((kinds) => [...kinds, kind]);
    setMessage(null);
    try {
      await task();
    } catch (error) {
      fail(isRefusal(error) ? refused : NETWORK_ERROR);
    } finally {
      // Also runs after an error, or the button would stay disabled.
      setBusy((kinds) => kinds.filter((other) => other !== kind));
    }
  }
  // Never rejects: if loading fails, the detail shown so far stays. Callers can thus run it after
  // another request without replacing that request's error with their own.
  async function refresh() {
    const fresh = await fetchEvent(event.id).catch(() => null);
    if (fresh) setDetail(fresh);
  }
  const react = (kind: EventReaction, mark: 'liked' | 'boosted') =>
    attempt(kind, 'Could not update that. Please try again.', async () => {
      // The wanted state is sent, not a mere flip. Without `me` the reaction counts as not set, so
      // the first press sets it.
      const on = !me?.[mark];
      const { counts } = await reactToEvent(event.id, kind, on);
      // Builds on the latest detail, which the other reaction or a refresh may have changed during
      // the request. The defaults complete a missing `me`, existing values override them, and the
      // new mark comes last so that it wins. Without new counts the old ones stay.
      setDetail((now) => ({
        ...now,
        counts: counts ?? now.counts,
        me: { liked: false, boosted: false, registration: null, ...now.me, [mark]: on },
      }));
    });
  // Doesn't go through `attempt`, so an error isn't caught here but rejects the promise given to
  // `SignUpPanel`. A message is set only for the waitlist and for pending approval; other results
  // show in the refreshed detail.
  async function signUp(wish: Parameters<typeof register>[1]) {
    setMessage(null);
    try {
      const { status } = await register(detail, wish);
      if (status === 'waitlisted') setMessage('Event full — you have been added to the waitlist.');
      if (status === 'pending') setMessage('Registration submitted — waiting on organizer approval.');
    } finally {
      // Refreshes after a refusal too, as the event may have filled up since it was loaded.
      // Waiting for it means that the caller learns the outcome only after the refresh has ended.
      await refresh();
    }
  }
  const cancel = () =>
    attempt('registration', 'Could not cancel your registration. Please try again.', async () => {
      // The cancellation counts as done only after the refresh, so the sign-up panel stays busy
      // until then. An error still reaches `attempt` afterwards, which shows it.
      await cancelRegistration(detail).finally(refresh);
    });

  return (
    <div className="qlmr-page qlmr-shop" data-pillar="colosseum">
      {back}
      <ShopStatusNotice status={detail.shopStatus} />
      {record && <EventOwnerTools shop={record} event={event} />}
      <EventHeader detail={detail} />
      <FormMessage tone="notice">{message}</FormMessage>
      <div className="qlmr-event__row">
        {REACTIONS.map(({ kind, mark, label }) => (
          <button
            key={kind}
            type="button"
            className="qlmr-btn"
            aria-pressed={me?.[mark] ?? false}
            disabled={busy.includes(kind)}
            onClick={() => void react(kind, mark)}
          >
            {label}
          </button>
        ))}
      </div>
      <div className="qlmr-event__columns">
        <div className="qlmr-event__column">
          <Panel title="When">
            <p className="qlmr-event__line">
              <strong>{formatEventWhen(event.startDate, event.endDate, zone, 'long')}</strong>
            </p>
            {event.description && <p className="qlmr-event__text">{event.description}</p>}
            <OutsideLink
              href={`${SERVER_ORIGIN}/api/shops/${encodeURIComponent(shop.id)}/events.ics?eventId=${encodeURIComponent(event.id)}`}
            >
              Add to Calendar
            </OutsideLink>
          </Panel>
          <EntryPanel detail={detail} />
          <FormatPanel detail={detail} />
        </div>
        <div className="qlmr-event__column">
          <SignUpPanel
            detail={detail}
            isBusy={busy.includes('registration')}
            onRegister={signUp}
            onCancel={() => void cancel()}
          />
          <Panel title="Location">
            <p>{shop.address}</p>
            <p className="qlmr-event__line">{addressLine({ ...shop, address: '' })}</p>
            {shop.id && <ShopPlaceMap shopId={shop.id} />}
            <p className="qlmr-event__row">
              <DirectionsLink shop={shop} />
              {shop.id && (
                <Link className="qlmr-btn" to={shopRoute(shop.id)}>
                  View Store Page
                </Link>
              )}
              <CallLink phone={shop.phone} />
              <WebsiteLink address={shop.website} />
            </p>
          </Panel>
        </div>
        <EventSchedulePanel agenda={event.agenda} />
        <HostPanel key={record?.id} host={shop} record={record} />
        {record && (
          <RelatedEvents
            shop={{ ...record, timezone: shop.timeZone || record.timezone }}
            eventId={event.id}
          />
        )}
        <ShareEventPanel id={event.id} title={event.title} />
      </div>
    </div>
  );
}

function EventSchedulePanel({ agenda }: Pick<PublicEventDetail['event'], 'agenda'>) {
  const items = normalizeAgenda(agenda);
  // An event without a schedule gets no panel at all, instead of a title above an empty list.
  if (items.length === 0) return null;
  return (
    <Panel title="Schedule">
      <dl className="qlmr-shop__facts">
        {items.map((item, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: entries may be equal.
          <div key={index}>
            <dt>{hoursRangeText(item)}</dt>
            <dd>{item.label}</dd>
          </div>
        ))}
      </dl>
    </Panel>
  );
}

function RelatedEvents({ shop, eventId }: { shop: ShopRecord; eventId: string }) {
  // The time is taken once, so an event that starts while the page is open doesn't vanish from the
  // list on a later render.
  const [now] = useState(serviceNow);
  // A start without a usable time counts as 0, which is before now, so such events are gone before
  // the sort converts the dates. Sorting comes before cutting, so the soonest events remain: of 8
  // upcoming ones, the 5 earliest are shown.
  const related = shop.events
    .filter(({ id, startDate }) => id !== eventId && (epochMsOrNull(startDate) ?? 0) >= now)
    .toSorted((a, b) => toEpochMs(a.startDate) - toEpochMs(b.startDate))
    .slice(0, RELATED_MAX);
  if (related.length === 0) return null;
  return (
    <Panel title="More at this store" actions={<Link to={shopRoute(shop.id)}>View All →</Link>}>
      <ul>
        {related.map((event, index) => (
          <ShopEventRow key={event.id || index} event={event} shop={shop} />
        ))}
      </ul>
    </Panel>
  );
}
