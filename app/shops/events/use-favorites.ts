/*
 * Keeps the player's changes apart from the loaded events and merges them in when an event is
 * shown, so the loaded answer is never altered.
 */
import type { FoundEvent } from '#shared/api/shop-events';
import { useStateOf } from '../use-state-of';
import { reactToEvent } from './event-search';

type Changes = Pick<FoundEvent, 'viewerLiked'> & Partial<Pick<FoundEvent, 'counts'>>;

const NONE: Readonly<Record<string, Changes>> = {};

/** Changes to favourites since `list` was loaded. Applied optimistically, and reverted if the request fails. */
export function useFavorites(list: object | null) {
  // Tied to `list`, so a new answer starts without the old changes.
  const [changed, setChanged] = useStateOf(list, NONE);
  const withFavorites = (event: FoundEvent): FoundEvent => ({ ...event, ...changed[event.id] });

  function toggle(event: FoundEvent) {
    // Reads the state as shown, so a second press undoes the first even though `event` may still
    // hold the loaded value.
    const { id, viewerLiked } = withFavorites(event);
    const change = (changes: Changes) => setChanged((all) => ({ ...all, [id]: { ...all[id], ...changes } }));
    change({ viewerLiked: !viewerLiked });
    reactToEvent(id, 'like', !viewerLiked).then(
      ({ counts }) => counts && setChanged((all) => ({ ...all, [id]: { viewerLiked, ...all[id], counts } })),
      () => change({ viewerLiked }),
    );
  }
  return { withFavorites, toggle };
}
