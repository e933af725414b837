import { useSyncExternalStore } from 'react';
import { isObserverConnected, subscribeObserverConnected } from './observer-channel';
import './host-watching-badge.css';

/** Tells the player that a tournament host or organizer is watching the match. */
export function HostWatchingBadge() {
  const isWatched = useSyncExternalStore(subscribeObserverConnected, isObserverConnected);
  return isWatched && <output className="qlmr-host-watching">Host is watching</output>;
}
