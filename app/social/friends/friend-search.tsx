/*
 * Lets the viewer search for players and send friend requests. The parent controls whether it is
 * open; closing unmounts the search, which discards the typed text and clears the results in the
 * store. While it is open, each change of the text restarts a short timer, and only when that runs
 * out does the store search. The results, the busy flag and the error are read back from the
 * store.
 */
import { useEffect, useRef, useState } from 'react';
import type { FriendSearchResult } from '#shared/api/friends';
import { CloseButton } from '../../core/kit/buttons/close-button';
import { Icon } from '../../core/kit/icons/icon';
import { LoadingLine } from '../../core/kit/notices/loading-line';
import { SEARCH_MIN, useFriendsStore } from '../../players/friends-store';
import { PlayerRow } from './player-row';

/**
 * How long the text must stay unchanged before a request is sent.
 */
const TYPING_PAUSE_MS = 300;

interface FriendSearchProps {
  isOpen: boolean;
  onOpenChange: (open: boolean) => void;
}

export function FriendSearch({ isOpen, onOpenChange }: FriendSearchProps) {
  return isOpen ? (
    <OpenSearch onClose={() => onOpenChange(false)} />
  ) : (
    <button type="button" className="qlmr-btn" onClick={() => onOpenChange(true)}>
      <Icon name="plus" /> Find Friends
    </button>
  );
}

function OpenSearch({ onClose }: { onClose: () => void }) {
  const results = useFriendsStore((store) => store.searchResults);
  const isSearching = useFriendsStore((store) => store.isSearching);
  const hasFailed = useFriendsStore((store) => store.error !== null);
  const [query, setQuery] = useState('');
  // The text of the last search that finished, which tells whether the results belong to what is
  // typed now.
  const [answered, setAnswered] = useState('');
  // An empty list alone proves nothing: the search may not have started, may still be running, may
  // have failed or may belong to an older text. After typing "zz", the message appears only once
  // the search for "zz" has ended without results or an error.
  const isMissed =
    answered !== '' && answered === query && results.length === 0 && !isSearching && !hasFailed;
  const box = useRef<HTMLInputElement>(null);
  // The button that opened the search is gone by now, so the focus moves to the field.
  useEffect(() => box.current?.focus(), []);
  // Don't show old results when the search is opened again.
  useEffect(() => () => useFriendsStore.getState().clearSearch(), []);

  useEffect(() => {
    const { search, clearSearch } = useFriendsStore.getState();
    // A text that is too short removes the old results at once, without waiting for the timer.
    if (query.trim().length < SEARCH_MIN) return clearSearch();
    const timer = setTimeout(() => search(query).then(() => setAnswered(query)), TYPING_PAUSE_MS);
    // Runs before the next change takes effect and on closing. It cancels a waiting search but not
    // one that has already started; the comparison with `answered` covers that case.
    return () => clearTimeout(timer);
  }, [query]);

  return (
    <search className="qlmr-friends__search">
      <div className="qlmr-friends__query">
        <input
          ref={box}
          type="search"
          name="friends-query"
          placeholder="Search by name or email..."
          aria-label="Find friends"
          value={query}
          onChange={({ target }) => setQuery(target.value)}
        />
        <CloseButton label="Close search" onClick={onClose} />
      </div>
      {isSearching && <LoadingLine>Searching...</LoadingLine>}
      {isMissed && <p className="qlmr-friends__empty">Nobody found. Look for another part of their name.</p>}
      {results.map((player) => (
        <PlayerRow key={player.id} player={player}>
          <Standing player={player} />
        </PlayerRow>
      ))}
    </search>
  );
}

/**
 * Friendship is checked first, because a result can be marked as both friend and pending.
 */
function Standing({ player: { id, displayName, isFriend, isPending } }: { player: FriendSearchResult }) {
  if (isFriend) return <span className="qlmr-badge qlmr-badge--green">Friends</span>;
  if (isPending) return <span className="qlmr-badge">Pending</span>;
  return (
    <button
      type="button"
      className="qlmr-btn qlmr-btn--cyan qlmr-btn--sm"
      aria-label={`Add ${displayName}`}
      onClick={() => useFriendsStore.getState().sendRequest(id)}
    >
      Add
    </button>
  );
}
