import { memo, useState } from 'react';
import { FeedAsideCard } from '../../../social/feed/feed-aside-card';
import { FriendsAsideCard } from '../../../social/friends/friends-aside-card';
import { StatsAsideCard } from '../../../stats/stats-aside-card';
import { storedSwitch } from '../../device/stored-value';
import { ShellIcon } from '../icons/shell-icon';
import { useIsHubPath } from '../paths';
import { RailStatus } from './rail-status';
import './right-rail.css';

const storedCollapsed = storedSwitch('qlmr.rail.collapsed', false);

export function RightRail() {
  return !useIsHubPath() && <Rail />;
}

/** Stays as it is drawn when the route changes. */
const Rail = memo(function Rail() {
  const [collapsed, setCollapsed] = useState(storedCollapsed.read);
  const toggle = () => {
    storedCollapsed.write(!collapsed);
    setCollapsed(!collapsed);
  };
  return (
    <aside className="qlmr-right-rail" data-collapsed={collapsed} aria-label="Sidebar">
      <button
        type="button"
        className="qlmr-btn qlmr-btn--ghost qlmr-btn--sm qlmr-btn--icon"
        aria-label={collapsed ? 'Show sidebar' : 'Hide sidebar'}
        aria-expanded={!collapsed}
        onClick={toggle}
      >
        <ShellIcon name={collapsed ? 'back' : 'chev'} size={16} />
      </button>
      {!collapsed && (
        <>
          <StatsAsideCard />
          <FeedAsideCard />
          <FriendsAsideCard />
        </>
      )}
      <RailStatus collapsed={collapsed} />
    </aside>
  );
});
