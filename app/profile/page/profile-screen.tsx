/*
 * Lays out a profile as a banner, a row of figures and a set of tabs, for the player's own profile
 * and for others. The address decides which tab is open, so links and the browser's history work,
 * and choosing a tab writes it back there. `TabPanel` then picks the content: two tabs load their
 * own data, while the rest wait for the shared `PlayerData`. If a part of that failed to load,
 * some empty tabs offer to load it again.
 */
import { useState } from 'react';
import { useLocation, useSearchParams } from 'react-router';
import { normalizeProfileTab, type ProfileTabId, profileTabsFor } from '#shared/profile/profile-tabs';
import { Tabs } from '../../core/kit/choices/tabs';
import { EmptyState } from '../../core/kit/notices/empty-state';
import { LoadingLine } from '../../core/kit/notices/loading-line';
import type { PlayerProfile } from '../../core/profile/player-profile';
import { AchievementsTab } from '../achievements/achievements-tab';
import { ProfileBanner } from '../banner/profile-banner';
import { ProfileStatRow } from '../banner/profile-stat-row';
import { type CollectionLook, CollectionView } from '../collection/collection-view';
import { OverviewTab } from '../overview/overview-tab';
import { DecksTab } from '../stats/decks-tab';
import { GameStatsTab } from '../stats/game-stats-tab';
import { HeroStatsTab } from '../stats/hero-stats-tab';
import { MatchHistoryList } from '../stats/match-history-list';
import type { PlayerData } from './player-data';
import './profile-screen.css';

interface ProfileScreenProps {
  profile: PlayerProfile;
  /** Null until loaded. */
  data: PlayerData | null;
  /**
   * Offered only when `data.isPartial` is set, through the button in the empty tabs.
   */
  retryData: () => void;
  isOwn?: boolean;
}

export function ProfileScreen({ profile, data, retryData, isOwn = false }: ProfileScreenProps) {
  // Kept above the tabs, because a panel unmounts on a change of tab and would lose the chosen set
  // and the expanded hero.
  const [look, setLook] = useState<CollectionLook>({ set: null, expandedHeroSlug: null });
  const { tab, openTab } = useProfileTab(isOwn);
  return (
    <div className="qlmr-page qlmr-profile">
      <ProfileBanner profile={profile} data={data} isOwn={isOwn} />
      <ProfileStatRow profile={profile} data={data} />
      <Tabs
        name="profile"
        label="Profile sections"
        tabs={profileTabsFor(isOwn).map(({ id, label }) => ({ value: id, label }))}
        value={tab}
        onChange={openTab}
      >
        <TabPanel {...{ tab, profile, data, retryData, isOwn, look, onLook: setLook }} />
      </Tabs>
    </div>
  );
}

/**
 * Keeps no state: the tab is worked out from the address on each render, so going back in the
 * history also changes it.
 */
function useProfileTab(isOwn: boolean) {
  const [query, setQuery] = useSearchParams();
  const { pathname } = useLocation();
  // The query comes first, since choosing a tab on `/achievements` leaves the path as it is:
  // `/achievements?tab=heroes` has to open the heroes.
  const requested = query.get('tab') ?? (pathname === '/achievements' ? 'achievements' : null);
  // Turns a missing, unknown or unavailable tab into one that this profile has. `tab=collection`
  // on another player's profile gives the overview.
  const tab = normalizeProfileTab(requested, isOwn);
  // Compares with the query and not with the resolved `tab`. At `/profile`, choosing the overview
  // therefore still writes `tab=overview`.
  const openTab = (wanted: ProfileTabId) => {
    // Otherwise the history would contain the same tab twice.
    if (wanted === query.get('tab')) return;
    // Changes the existing parameters instead of replacing them. A new set with only `tab` would
    // lose `player`, and the page would switch to the signed-in player's profile.
    setQuery((last) => {
      last.set('tab', wanted);
      return last;
    });
  };
  return { tab, openTab };
}

/**
 * `Required` makes `isOwn` mandatory, as its default has been applied by now. `data` can still be
 * null.
 */
interface TabPanelProps extends Required<ProfileScreenProps> {
  tab: ProfileTabId;
  look: CollectionLook;
  onLook: (look: CollectionLook) => void;
}

/**
 * The order matters: the tabs that don't need `data` are handled before the check for null, so
 * they don't have to wait for it.
 */
function TabPanel({ tab, profile, data, retryData, isOwn, look, onLook }: TabPanelProps) {
  // These two load their data themselves.
  if (tab === 'achievements') {
    // The key makes a new instance for another player, so no state is carried over.
    return <AchievementsTab key={profile.id} playerId={profile.id} isOwn={isOwn} />;
  }
  if (tab === 'decks') return <DecksTab playerId={profile.id} isOwnProfile={isOwn} />;

  if (!data) return <LoadingLine />;
  const { heroStats, gameBreakdowns, history } = data;
  // False if nothing failed in a way worth retrying, and React renders nothing for false.
  const tryAgain = data.isPartial && (
    <button type="button" className="qlmr-btn" onClick={retryData}>
      Try again
    </button>
  );
  switch (tab) {
    case 'overview':
      return <OverviewTab {...{ profile, data, isOwn, look, onLook }} />;
    case 'collection':
      // The only place that passes `isEditable`. `useProfileTab` yields this tab only for the
      // player's own profile.
      return <CollectionView owned={profile.collection} isEditable {...{ heroStats, look, onLook }} />;
    case 'game-stats':
      // Tests the whole answer, not its inner `stats`, which is null for someone who has played
      // only other games.
      if (!data.stats) return <EmptyState action={tryAgain}>No stats available yet.</EmptyState>;
      return (
        <GameStatsTab
          playerId={profile.id}
          {...{ heroStats, gameBreakdowns }}
          stats={data.stats}
          ranks={data.summary?.ranks ?? {}}
        />
      );
    case 'heroes':
      return <HeroStatsTab heroStats={heroStats} matchHistory={history} whenEmpty={tryAgain} />;
    // The button appears only when the list is empty, so matches that did load are shown without
    // it.
    case 'match-history':
      return <MatchHistoryList history={history} whenEmpty={tryAgain} />;
  }
}
