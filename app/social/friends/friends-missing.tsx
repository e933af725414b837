/*
 * Stands in for the friends list with a placeholder or, after a failure, the error and a button to
 * load again.
 */
import { FailedState } from '../../core/kit/notices/failed-state';
import { Skeleton } from '../../core/kit/notices/skeleton';
import { useFriendsStore } from '../../players/friends-store';

/** Shown until the friends are loaded, or if that failed. */
export function FriendsMissing() {
  // The error is ignored during loading, so that a retry shows the placeholder again.
  const error = useFriendsStore((store) => (store.isLoading ? null : store.error));
  if (!error) return <Skeleton count={4} height="2.25rem" label="Loading friends…" />;
  return <FailedState onRetry={() => useFriendsStore.getState().loadFriends()}>{error}</FailedState>;
}
