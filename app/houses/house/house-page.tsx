/*
 * Shows the House whose id is in the address. The hook loads it into the shared store and hands it
 * on only if the ids match, so the page shows a placeholder or an error until then. Once it is
 * there, the roster decides between the tabs and the notice about a private House. The chosen tab
 * is kept in the address, not in state, so links and the back button work with it.
 */
import { useEffect, useLayoutEffect } from 'react';
import { useNavigate, useParams, useSearchParams } from 'react-router';
import { houseRoute } from '#shared/links/place-routes';
import { SegmentedControl } from '../../core/kit/choices/segmented-control';
import { Panel } from '../../core/kit/layout/panel';
import { FailedState } from '../../core/kit/notices/failed-state';
import { Skeleton } from '../../core/kit/notices/skeleton';
import { FeedPanel } from '../../shops/feed-panel';
import { BackToHouses } from '../display/back-to-houses';
import { useHouseStore } from '../house-store';
import { HouseEventsTab } from './events/house-events-tab';
import { HouseHeader } from './house-header';
import { HouseMembersTab } from './house-members-tab';
import { HouseOverviewTab } from './house-overview-tab';
import { HOUSE_TABS, type HouseTab, normalizeHouseTab } from './house-tabs';
import './house-page.css';

/** The page of a House, for members and others. */
export function HousePage() {
  const { id = '' } = useParams();
  // The key remounts the page when the id changes, so open dialogs and notices of one House don't
  // carry over to the next.
  return <OpenHouse key={id} houseId={id} />;
}

/**
 * Returns null until the store holds the House asked for. Announcements and events are a second
 * step, because only the loaded House tells whether the viewer is an active member.
 */
function useHouse(houseId: string) {
  // A layout effect, because the store may still hold another House, which would be visible for a moment.
  useLayoutEffect(() => void useHouseStore.getState().loadHouse(houseId), [houseId]);
  const house = useHouseStore(({ current }) => (current?.id === houseId ? current : null));
  const isMember = house?.viewerStatus === 'ACTIVE';
  useEffect(() => {
    // Membership is a dependency of this effect, so joining on the page loads both lists without a
    // new visit.
    if (!isMember) return;
    const { loadAnnouncements, loadEvents } = useHouseStore.getState();
    void loadAnnouncements(houseId);
    void loadEvents(houseId);
  }, [houseId, isMember]);
  return house;
}

function OpenHouse({ houseId }: { houseId: string }) {
  const navigate = useNavigate();
  const [query] = useSearchParams();
  const house = useHouse(houseId);
  const error = useHouseStore(({ errors }) => errors.current);
  const tab = normalizeHouseTab(query.get('tab'));

  // Reached both while loading and after a failed load; the error tells the two apart, and the
  // retry repeats the same load.
  if (!house) {
    return (
      <div className="qlmr-page" data-pillar="community">
        <BackToHouses>← Back to Houses</BackToHouses>
        {error && (
          <FailedState onRetry={() => void useHouseStore.getState().loadHouse(houseId)}>{error}</FailedState>
        )}
        {!error && <Skeleton height="10rem" label="Loading House…" />}
      </div>
    );
  }
  const show = (next: HouseTab) => {
    // Pressing the current tab does nothing, which spares the history a duplicate entry. Events
    // adds ?tab=events, while overview gives the bare address.
    if (next !== tab) navigate(houseRoute(houseId) + (next === 'overview' ? '' : `?tab=${next}`));
  };
  // Outsiders can also get a roster, and with it the tabs, so the feed needs this check of its
  // own.
  const isMember = house.viewerStatus === 'ACTIVE';
  return (
    <div className="qlmr-page" data-pillar="community">
      <nav className="qlmr-house__path" aria-label="Breadcrumb">
        <BackToHouses />
        <span aria-hidden="true">/</span>
        <span>{house.name}</span>
      </nav>
      <HouseHeader house={house} />
      {house.roster ? (
        <>
          <SegmentedControl options={HOUSE_TABS} value={tab} onChange={show} size="lg" />
          {tab === 'overview' && <HouseOverviewTab house={house} onShow={show} />}
          {tab === 'members' && <HouseMembersTab roster={house.roster} />}
          {tab === 'events' && <HouseEventsTab house={house} />}
          {tab === 'feed' &&
            (isMember ? (
              <FeedPanel feed={{ kind: 'house', key: house.id }} title={house.name} />
            ) : (
              <Panel title="House feed">Join to see the feed.</Panel>
            ))}
        </>
      ) : (
        <Panel title="Private House">
          Private House. Members only; join with an invite code from the owner.
        </Panel>
      )}
    </div>
  );
}
