/*
 * Shows the board of listings, newest first, and lets the player post or remove their own.
 * Listings, own listing and error come from the board's store, and the code to invite to comes
 * from the lobby that the player is in or can return to. Each card gets the same `now`, so that
 * all ages are measured from one moment.
 */
import { useState } from 'react';
import { useNavigate } from 'react-router';
import { mostFirst, sortedBy } from '#shared/lib/sorting';
import { countText } from '#shared/lib/texts';
import { useServiceNow } from '../../core/dom/use-now';
import { Panel } from '../../core/kit/layout/panel';
import { EmptyState } from '../../core/kit/notices/empty-state';
import { FormMessage } from '../../core/kit/notices/form-message';
import { lobbyPath } from '../../play/lobbies/lobby-path';
import { useLobbyStore } from '../../play/lobby/lobby-store';
import { useKeptLobby } from '../../play/lobby/use-kept-lobby';
import { useLfgStore } from '../../players/lfg-store';
import { LfgListingCard } from './lfg-listing-card';
import { PostListingDialog } from './post-listing-dialog';

/**
 * Ages move on in steps of half a minute, so "just now" may last up to 30 seconds too long.
 */
const LISTING_CLOCK_MS = 30_000;

/** The listings of players who look for others to play with. */
export function WantedBoard() {
  const listings = useLfgStore((store) => store.listings);
  const myListing = useLfgStore((store) => store.myListing);
  const error = useLfgStore((store) => store.chatError);
  // A lobby counts only if the player is among its players. Having one in the store isn't enough,
  // and both cases without a seat give null.
  const currentCode = useLobbyStore(({ lobby, playerId }) =>
    lobby?.players.some(({ id }) => id === playerId) ? lobby.code : null,
  );
  // Used when there is no current lobby. The hook still runs on every render, as hooks must.
  const keptCode = useKeptLobby()?.code ?? null;
  const navigate = useNavigate();
  const now = useServiceNow(true, LISTING_CLOCK_MS);
  const [isPosting, setPosting] = useState(false);
  // Read without subscribing, as these are actions; the selectors above bring the changes of
  // state.
  const { clearChatError, removeListing } = useLfgStore.getState();

  const post = () => {
    // An error from an earlier attempt would otherwise still stand below the board while a new
    // listing is written.
    clearChatError();
    setPosting(true);
  };
  // The sorting happens here, so the order of arrival in the store doesn't matter: a listing of a
  // minute ago stands before one of an hour ago. The current lobby goes before the kept one. A
  // player who is already in a lobby stays on the board after inviting somebody.
  return (
    <Panel
      accent="arena"
      eyebrow="Players looking"
      title="Wanted Board"
      actions={
        <>
          {countText(listings.length, 'post')}
          {myListing ? (
            <>
              <span className="qlmr-badge qlmr-badge--gold">Your listing</span>
              <button type="button" className="qlmr-btn qlmr-btn--sm" onClick={removeListing}>
                Remove
              </button>
            </>
          ) : (
            <button type="button" className="qlmr-btn qlmr-btn--sm qlmr-btn--primary" onClick={post}>
              Post a listing
            </button>
          )}
        </>
      }
    >
      {listings.length === 0 && <EmptyState>No LFG posts yet. Be the first to post!</EmptyState>}
      <ul className="qlmr-grid qlmr-lfg__board">
        {sortedBy(listings, mostFirst('createdAt')).map((listing) => (
          <li key={listing.id}>
            <LfgListingCard
              {...{ listing, now }}
              isOwn={listing.id === myListing?.id}
              lobbyCode={currentCode ?? keptCode}
              // Return to the lobby, so that the invited player finds the host there.
              onInvited={() => !currentCode && keptCode && navigate(lobbyPath(keptCode))}
            />
          </li>
        ))}
      </ul>
      <FormMessage tone="error">{error}</FormMessage>
      {isPosting && <PostListingDialog onClose={() => setPosting(false)} />}
    </Panel>
  );
}
