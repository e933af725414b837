/*
 * Draws a collapsible section with the pending friend requests, the friends and a search for
 * players. On mounting it loads the friends once and starts polling the requests, and the rows
 * then read both from the store. That store is the one in `players/friends-store`, not the one of
 * the same name in this folder. The open friend, the notice and the state of the search belong to
 * the list inside, so they last just as long as it stays mounted.
 */
import { useEffect, useState } from 'react';
import type { FriendRequest } from '#shared/api/friends';
import { startPolling } from '../../core/async/polling';
import { CloseButton } from '../../core/kit/buttons/close-button';
import { Icon } from '../../core/kit/icons/icon';
import { useFriendsStore } from '../../players/friends-store';
import { FriendRow } from './friend-row';
import { FriendSearch } from './friend-search';
import { FriendsMissing } from './friends-missing';
import { PlayerRow } from './player-row';
import { useNotice } from './use-notice';
import './friends-sidebar.css';

const REQUESTS_POLL_MS = 30_000;

/** The list of friends, with friend requests and a search for players. */
export function FriendsSidebar() {
  const [isExpanded, setExpanded] = useState(true);
  const requestCount = useFriendsStore((store) => store.requests.length);

  useEffect(() => {
    // Taken with `getState`, because the effect needs just the functions and must not run again
    // when the data change.
    const { loadFriends, loadRequests } = useFriendsStore.getState();
    void loadFriends();
    // The result of `startPolling` is handed to React as the cleanup, so the polling ends with the
    // component.
    return startPolling(loadRequests, REQUESTS_POLL_MS);
  }, []);

  return (
    <section className="qlmr-friends">
      <h2>
        <button
          type="button"
          className="qlmr-friends__head"
          aria-expanded={isExpanded}
          onClick={() => setExpanded(!isExpanded)}
        >
          <Icon name="users" /> Friends{' '}
          {requestCount > 0 && <span className="qlmr-badge qlmr-badge--magenta">{requestCount}</span>}
        </button>
      </h2>
      {/* Hidden and not unmounted, to keep the search. */}
      <div className="qlmr-friends__body" hidden={!isExpanded}>
        <FriendsList />
      </div>
    </section>
  );
}

function FriendsList() {
  const friends = useFriendsStore((store) => store.friends);
  const requests = useFriendsStore((store) => store.requests);
  const [isSearching, setSearching] = useState(false);
  // One id for the whole list, so opening a friend closes the one that was open before.
  const [openId, setOpenId] = useState<string | null>(null);
  const [notice, showNotice] = useNotice();
  // While `friends` is null its length is undefined and not 0, so this text waits for a loaded
  // list and `FriendsMissing` is shown until then.
  const isEmpty = friends?.length === 0 && requests.length === 0 && !isSearching;
  return (
    <>
      <div className="qlmr-friends__list">
        {requests.map((request) => (
          <RequestRow key={request.id} request={request} />
        ))}
        <p className="qlmr-friends__notice" role="status">
          {notice}
        </p>
        {!friends && <FriendsMissing />}
        {friends?.map((friend) => (
          <FriendRow
            key={friend.friendshipId}
            friend={friend}
            isOpen={friend.friendshipId === openId}
            onToggle={() => setOpenId(friend.friendshipId === openId ? null : friend.friendshipId)}
            onNotice={showNotice}
          />
        ))}
        {isEmpty && <p className="qlmr-friends__empty">No friends yet. Search to add some!</p>}
      </div>
      <FriendSearch isOpen={isSearching} onOpenChange={setSearching} />
    </>
  );
}

/**
 * The sender can be missing. The row then says "Unknown", and both buttons still work because they
 * need just the id of the request.
 */
function RequestRow({ request: { id, sender } }: { request: FriendRequest }) {
  const { acceptRequest, declineRequest } = useFriendsStore.getState();
  const from = sender?.displayName ?? 'Unknown';
  return (
    <PlayerRow player={sender} line="Wants to be friends">
      <button
        type="button"
        className="qlmr-btn qlmr-btn--sm qlmr-btn--icon"
        data-accent="green"
        title="Accept"
        aria-label={`Accept ${from}`}
        onClick={() => acceptRequest(id)}
      >
        <Icon name="check" />
      </button>
      <CloseButton title="Decline" label={`Decline ${from}`} onClick={() => declineRequest(id)} />
    </PlayerRow>
  );
}
