/*
 * Loads a shop with its tournaments and lays out its public page. `ShopDetailPage` reads the id
 * from the route, `LoadedShop` fetches and handles waiting, failure and a missing shop, and
 * `ShopPage` sorts the events into sections. The `visit` state drives reloading: raising `loads`
 * changes the key of both requests. A successful claim uses the same path, so the page returns
 * with the rights of the new owner.
 */
import { type ReactNode, useState } from 'react';
import { Link, Navigate, useParams } from 'react-router';
import type { ShopRecord, ShopTournamentRow } from '#shared/api/shops';
import { epochMsOrNull, toEpochMs } from '#shared/lib/dates';
import { serviceNow } from '#shared/lib/now';
import { GLOSSARY } from '#shared/organizer/glossary';
import { isTonight } from '#shared/shops/shop-texts';
import { isJoinCode, isListedTournament } from '#shared/shops/shop-tournaments';
import { eventTimeZone } from '#shared/times/zones';
import { useAnswer } from '../../core/async/use-answer';
import { GoButton } from '../../core/kit/buttons/go-button';
import { Panel } from '../../core/kit/layout/panel';
import { EmptyState } from '../../core/kit/notices/empty-state';
import { FailedState } from '../../core/kit/notices/failed-state';
import { Skeleton } from '../../core/kit/notices/skeleton';
import { BackToShops } from '../back-to-shops';
import { followShop } from '../directory/shop-requests';
import { ShopEventRow } from '../events/shop-event-row';
import { ShopEventsCalendar } from '../events/shop-events-calendar';
import { FeedPanel } from '../feed-panel';
import { ShopActionsRow } from './shop-actions-row';
import { ShopStatusNotice } from './shop-badges';
import { ShopClaimPanel } from './shop-claim-panel';
import { ShopHero } from './shop-hero';
import { ShopInfo } from './shop-info';
import { ShopOwnerBar, ShopPendingBanner } from './shop-owner-bar';
import { ShopReportPanel } from './shop-report-panel';
import { fetchShop, fetchShopTournaments } from './shop-requests';
import { TournamentsPanel } from './tournaments-panel';
import { VenueRequests } from './venue-requests';
import './shop-detail.css';

/** The public page of one shop. */
export function ShopDetailPage() {
  const { shopId } = useParams();
  // The key remounts everything when the id changes. Without it, `visit` would carry over and one
  // shop's claim notice could appear on the next shop.
  return shopId ? <LoadedShop key={shopId} shopId={shopId} /> : <Navigate to="/local-shops" replace />;
}

function LoadedShop({ shopId }: { shopId: string }) {
  const [visit, setVisit] = useState({ loads: 1, isClaimed: false });
  // The key holds only the load count, because the shop id is fixed for as long as this component
  // is mounted. `at` is read after the shop has arrived, so it doesn't include the wait.
  const { answer, hasFailed } = useAnswer(`${visit.loads}`, async (signal) => ({
    shop: await fetchShop(shopId, signal),
    at: new Date(serviceNow()),
  }));
  // A failure here isn't looked at: the shop matters more, and its page then simply has no
  // tournaments section.
  const { answer: tournaments } = useAnswer(`${visit.loads}`, () => fetchShopTournaments(shopId), {
    keepsLast: true,
  });
  // Tested before the missing answer, or a failed first load would look like one still in
  // progress. Retrying keeps `isClaimed`, so a failed reload after a claim doesn't lose the
  // notice.
  if (hasFailed) {
    return (
      <FailedState onRetry={() => setVisit({ ...visit, loads: visit.loads + 1 })} retryLabel="Retry">
        Something went wrong loading this shop.
      </FailedState>
    );
  }
  if (!answer) return <Skeleton className="qlmr-page" count={3} height="8rem" label="Loading the shop…" />;
  // An answer without a shop is final, so this offers a way back and no retry.
  if (!answer.shop) {
    return (
      <EmptyState
        action={
          <GoButton className="qlmr-btn" to="/local-shops">
            ← Back to Shops
          </GoButton>
        }
      >
        This shop no longer exists.
      </EmptyState>
    );
  }
  return (
    <ShopPage
      shop={answer.shop}
      tournaments={tournaments?.filter(isListedTournament) ?? []}
      now={answer.at}
      isClaimed={visit.isClaimed}
      onClaimed={() => setVisit({ loads: visit.loads + 1, isClaimed: true })}
    />
  );
}

interface ShopPageProps {
  shop: ShopRecord;
  /**
   * Already filtered with `isListedTournament`, so cancelled ones, for example, are gone.
   */
  tournaments: readonly ShopTournamentRow[];
  /** When the shop was loaded. */
  now: Date;
  /** Whether the viewer has become the owner during this visit. */
  isClaimed: boolean;
  /**
   * Makes the parent load the shop again, which brings the viewer's new rights.
   */
  onClaimed: () => void;
}

function ShopPage({ shop: loaded, tournaments: listed, now, isClaimed, onClaimed }: ShopPageProps) {
  // The loaded value is only the starting point; after mounting, the local state decides what the
  // button shows.
  const [follows, setFollows] = useState(loaded.viewerFavorited);
  const shop = { ...loaded, viewerFavorited: follows };
  const { id, name, announcements, events, shopStatus, viewerCan, claimable, viewerIsPrimaryOwner } = shop;
  // Lower-cased so that rows can recognise an event whose tournament is already linked: `AB12CD`
  // and `ab12cd` are the same code. Values that aren't join codes, such as an empty one, are
  // dropped so that they match nothing.
  const linkedCodes = new Set(listed.map(({ code }) => code.toLowerCase()).filter(isJoinCode));

  // An unreadable date counts as 0, far in the past, and drops out, so the sort only meets dates
  // it can compare. An event that starts at this very moment stays; one that has begun is gone.
  const upcoming = events
    .filter(({ startDate }) => (epochMsOrNull(startDate) ?? 0) >= now.getTime())
    .toSorted((a, b) => toEpochMs(a.startDate) - toEpochMs(b.startDate));
  // The evening is judged in the event's own time zone, not the viewer's. With Chicago at 3 PM on
  // the 14th, a start at 11:30 PM is tonight and one at 12:30 AM is later.
  const isOnTonight = (event: (typeof events)[number]) =>
    isTonight(event.startDate, eventTimeZone(event, shop), now);
  const tonight = upcoming.filter(isOnTonight);
  const later = upcoming.filter((event) => !isOnTonight(event));
  // Also keeps the events section visible when there are no events, so that the create link has a
  // place.
  const canCreate = viewerCan.includes('event.create');

  // Shows the new state at once and asks the service afterwards. `follows` is the value from
  // before the click, so a rejected request puts exactly that back.
  const toggleShopFavorite = () => {
    setFollows(!follows);
    followShop(id, !follows).catch(() => setFollows(follows));
  };
  // Events without an id fall back to their index as key. Call it from an arrow function: passed
  // straight to `map`, it would receive the array as `isTimeOnly`.
  const row = (event: (typeof events)[number], index: number, isTimeOnly = false) => (
    <ShopEventRow
      key={event.id || index}
      event={event}
      shop={shop}
      linkedCodes={linkedCodes}
      isTimeOnly={isTimeOnly}
    />
  );

  // `upcoming` decides about the "no events" text, not `later`, so it stays away when the only
  // events are tonight's. The calendar gets all events, past ones included. The feed appears only
  // for approved shops and those with no status. `EMAIL_VERIFIED` has no notice here because
  // `ShopHero` shows it.
  return (
    <div className="qlmr-page qlmr-shop" data-pillar="colosseum">
      <BackToShops />
      {isClaimed && (
        <p className="qlmr-shop__notice" data-claim-notice role="status">
          You now manage this shop. Finish your setup from the owner bar below.
        </p>
      )}
      <ShopOwnerBar shop={shop} />
      {shopStatus === 'PENDING' && <ShopPendingBanner />}
      {shopStatus === 'REJECTED' && <ShopStatusNotice status={shopStatus} />}
      <ShopHero shop={shop} />
      <div className="qlmr-shop__tools">
        <ShopActionsRow shop={shop} onToggleFavorite={toggleShopFavorite} />
        {!viewerIsPrimaryOwner && (
          <Block name="report">
            <ShopReportPanel shopId={id} />
          </Block>
        )}
      </div>
      {claimable && (
        <Block name="claim">
          <ShopClaimPanel shopId={id} onClaimed={onClaimed} />
        </Block>
      )}
      {announcements.length > 0 && (
        <Panel title="News">
          <ul className="qlmr-shop__list">
            {announcements.map(({ id, title, body }, index) => (
              <li key={id || index}>
                <div>
                  <b>{title}</b>
                  {body && <p className="qlmr-shop__news">{body}</p>}
                </div>
              </li>
            ))}
          </ul>
        </Panel>
      )}
      {tonight.length > 0 && (
        <Block name="tonight">
          <Panel title="Tonight">
            <ul>{tonight.map((event, index) => row(event, index, true))}</ul>
          </Panel>
        </Block>
      )}
      {listed.length > 0 && (
        <Block name="tournaments">
          <TournamentsPanel shop={shop} tournaments={listed} />
        </Block>
      )}
      {viewerCan.includes('tournamentTag.review') && <VenueRequests shopId={id} />}
      {(events.length > 0 || canCreate) && (
        <Block name="events">
          <Panel
            title="Events"
            actions={
              canCreate && (
                <Link
                  className="qlmr-btn"
                  to={`/organizer?tab=events&view=event-edit&shop=${encodeURIComponent(id)}`}
                >
                  {GLOSSARY.createEvent}
                </Link>
              )
            }
          >
            {upcoming.length === 0 && (
              <p className="qlmr-shop__quiet">
                {canCreate ? 'No events yet. Add the first one above.' : 'No upcoming events listed.'}
              </p>
            )}
            <ul>{later.map((event, index) => row(event, index))}</ul>
            {events.length > 0 && <ShopEventsCalendar shop={shop} events={events} />}
          </Panel>
        </Block>
      )}
      {(shopStatus === null || shopStatus === 'APPROVED') && (
        <Block name="feed">
          <Panel title="Feed">
            <FeedPanel feed={{ kind: 'shop', key: id }} title={name} />
          </Panel>
        </Block>
      )}
      <Block name="info">
        <ShopInfo shop={shop} />
      </Block>
    </div>
  );
}

/** `name` identifies the section on all pages that show a shop, here and on the service. */
function Block({ name, children }: { name: string; children: ReactNode }) {
  return <div data-shop-block={name}>{children}</div>;
}
