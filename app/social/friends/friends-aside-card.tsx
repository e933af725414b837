/*
 * Shows a short ranking of friends beside the page and opens the drawer with the full list.
 * Friends and presence come from the shared store, so a change there, such as a new favourite,
 * updates the order, the badge and the lines together. The card keeps only whether the drawer is
 * open.
 */
import { useEffect, useMemo, useState } from 'react';
import { displayPlayerName } from '#shared/account/deleted-players';
import type { Friend, FriendPresence } from '#shared/api/friends';
import { AsideCard } from '../../core/kit/cards/aside-card';
import { Icon } from '../../core/kit/icons/icon';
import { useFriendsStore, watchFriends } from '../../players/friends-store';
import { presenceText, rankFriends } from './friend-presence';
import { FriendsDrawer } from './friends-drawer';
import { PlayerRow } from './player-row';
import './friends-aside-card.css';

/** The most important friends, with a button that opens the full list. */
export function FriendsAsideCard() {
  const friends = useFriendsStore((store) => store.friends);
  const presence = useFriendsStore((store) => store.presence);
  // Sorting is repeated only if the friends or their presence have changed, not when the drawer
  // opens or closes.
  const shown = useMemo(() => rankFriends(friends ?? [], presence), [friends, presence]);
  // Counts all friends, not just those shown. It stays undefined until the friends are loaded,
  // which hides the badge instead of claiming "0 online".
  const online = friends?.filter(({ player }) => presence[player.id]?.online);
  const [isDrawerOpen, setDrawerOpen] = useState(false);
  const openDrawer = () => setDrawerOpen(true);

  // If `watchFriends` returns a function, React calls it when the card is removed.
  useEffect(watchFriends, []);

  // A list that isn't loaded shows neither rows nor the button to find friends; that button needs
  // a list known to be empty. The button at the foot is there in each case.
  return (
    <AsideCard
      title="Friends"
      accent="green"
      icon={<Icon name="users" />}
      badge={online && <span className="qlmr-badge qlmr-badge--green">{online.length} online</span>}
    >
      {shown.length > 0 && (
        <ul className="qlmr-friends-card">
          {shown.map((friend) => (
            <li key={friend.friendshipId}>
              <FriendLine friend={friend} presence={presence[friend.player.id]} />
            </li>
          ))}
        </ul>
      )}
      {friends?.length === 0 && (
        <button type="button" className="qlmr-btn" onClick={openDrawer}>
          Find friends
        </button>
      )}
      <button type="button" className="qlmr-asidecard__foot" aria-haspopup="dialog" onClick={openDrawer}>
        Friends List →
      </button>
      <FriendsDrawer isOpen={isDrawerOpen} onClose={() => setDrawerOpen(false)} />
    </AsideCard>
  );
}

/**
 * The star sends the opposite of the current value to the store and changes nothing here; the new
 * state arrives through `friend`. Marking a favourite can also move the line, since favourites
 * rank above friends who are merely online or looking for a group.
 */
function FriendLine({ friend, presence }: { friend: Friend; presence: FriendPresence | undefined }) {
  const { friendshipId, favorite, player } = friend;
  return (
    <PlayerRow player={player} isOnline={presence?.online || undefined} line={presenceText(presence)}>
      <button
        type="button"
        className="qlmr-btn qlmr-btn--ghost qlmr-btn--sm qlmr-btn--icon qlmr-friends-card__star"
        title={favorite ? 'Remove favorite' : 'Mark favorite'}
        aria-label={`Favorite: ${displayPlayerName(player.displayName)}`}
        aria-pressed={favorite}
        onClick={() => useFriendsStore.getState().setFavorite(friendshipId, !favorite)}
      >
        <Icon name="star" />
      </button>
    </PlayerRow>
  );
}
