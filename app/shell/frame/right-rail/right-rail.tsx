/*
 * Renders the sidebar with its cards and the status line, except on hub paths. It is collapsed for
 * one of two reasons: the player put it away, which is stored on the device, or the rules are open
 * in a narrow window. The second reason is worked out on each render and not stored, so the rail
 * expands by itself when there is room again.
 */
import { memo, useState, useSyncExternalStore } from 'react';
import { storedSwitch } from '#modules/kit/device/stored-value';
import { useRulesPanelStore } from '../../../content/rules/panel/rules-panel-store';
import { Apart } from '../../../core/failures/apart';
import { ShellIcon } from '../../../core/kit/icons/shell-icon';
import { useIsHubPath } from '../../../core/paths';
import { StatsAsideCard } from '../../../profile/stats/stats-aside-card';
import { FriendsAsideCard } from '../../../social/friends/friends-aside-card';
import { FeedAsideCard } from '../../../social/home-feed/feed-aside-card';
import { RailStatus } from './rail-status';
import './right-rail.css';

const storedCollapsed = storedSwitch('device', 'qlmr.rail.collapsed', false);

/** Below this width there isn't enough room for the screen, the rules panel and the full rail. */
const narrowWindow = matchMedia('(width < 1440px)');

/**
 * Defined outside the hook to keep its identity; otherwise useSyncExternalStore would subscribe
 * again on each render.
 */
function onNarrowChange(onChange: () => void): () => void {
  narrowWindow.addEventListener('change', onChange);
  return () => narrowWindow.removeEventListener('change', onChange);
}

function useIsCrowdedByRules(): boolean {
  const isNarrow = useSyncExternalStore(onNarrowChange, () => narrowWindow.matches);
  const areRulesOpen = useRulesPanelStore((store) => store.isOpen);
  return isNarrow && areRulesOpen;
}

/**
 * A hub path unmounts Rail, which reads the stored choice again when it returns.
 */
export function RightRail() {
  return !useIsHubPath() && <Rail />;
}

/** Memoized, so that it isn't rendered again on each navigation. */
const Rail = memo(function Rail() {
  const [isPutAway, setPutAway] = useState(storedCollapsed.read);
  const isCrowded = useIsCrowdedByRules();
  const isCollapsed = isPutAway || isCrowded;
  const toggle = () => {
    // A crowded rail is collapsed, so this press asks to expand it, which needs the room that the
    // rules take.
    if (isCrowded) useRulesPanelStore.getState().close();
    // Here isCollapsed is still the value from before the rules were closed. If the rail was only
    // crowded, it is true, so false is stored and the rail opens.
    storedCollapsed.write(!isCollapsed);
    setPutAway(!isCollapsed);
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
