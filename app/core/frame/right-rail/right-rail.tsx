/*
 * Draws a sidebar that a button can collapse, except on the hub's paths. The outer component
 * follows the route, while the memoized inner one takes no props, so a redraw of its parent
 * doesn't reach it. The collapsed state is held in React and also written to storage on each
 * toggle.
 */
import { memo, useState } from 'react';
import { FeedAsideCard } from '../../../social/feed/feed-aside-card';
import { FriendsAsideCard } from '../../../social/friends/friends-aside-card';
import { StatsAsideCard } from '../../../stats/stats-aside-card';
import { storedSwitch } from '../../device/stored-value';
import { Apart } from '../../failures/apart';
import { ShellIcon } from '../icons/shell-icon';
import { useIsHubPath } from '../paths';
import { RailStatus } from './rail-status';
import './right-rail.css';

const storedCollapsed = storedSwitch('qlmr.rail.collapsed', false);

export function RightRail() {
  // On a hub path the rail is unmounted and loses its state, so it reads the stored value again
  // when it comes back.
  return !useIsHubPath() && <Rail />;
}

/** Stays as it is drawn when the route changes. */
const Rail = memo(function Rail() {
  const [isCollapsed, setCollapsed] = useState(storedCollapsed.read);
  const toggle = () => {
    storedCollapsed.write(!isCollapsed);
    setCollapsed(!isCollapsed);
  };
  return (
    <aside className="qlmr-right-rail" data-collapsed={isCollapsed} aria-label="Sidebar">
      <button
        type="button"
        className="qlmr-btn qlmr-btn--ghost qlmr-btn--sm qlmr-btn--icon"
        aria-label={isCollapsed ? 'Show sidebar' : 'Hide sidebar'}
        aria-expanded={!isCollapsed}
        onClick={toggle}
      >
        <ShellIcon name={isCollapsed ? 'back' : 'chev'} size={16} />
      </button>
      {!isCollapsed && (
        <Apart>
          <StatsAsideCard />
          <FeedAsideCard />
          <FriendsAsideCard />
        </Apart>
      )}
      <RailStatus collapsed={isCollapsed} />
    </aside>
  );
});
