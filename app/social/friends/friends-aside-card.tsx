import { useEffect, useMemo } from 'react';
import { Link } from 'react-router';
import { displayPlayerName } from '#shared/account/deleted-players';
import type { Friend, FriendPresence } from '#shared/api/friends';
import { absoluteAssetUrl } from '../../core/api/asset-url';
import { AsideCard } from '../../core/frame/right-rail/aside-card';
import { Icon } from '../../core/kit/icons/icon';
import { Avatar } from '../../core/kit/portraits/avatar';
import { presenceText, rankFriends } from './friend-presence';
import { useFriendsStore, watchFriends } from './friends-store';
import './friends-aside-card.css';

const FRIENDS_LIST = '/social?tab=friends';

export function FriendsAsideCard() {
  const friends = useFriendsStore((store) => store.friends);
  const presence = useFriendsStore((store) => store.presence);
  const shown = useMemo(() => rankFriends(friends ?? [], presence), [friends, presence]);
  const online = friends?.filter(({ player }) => presence[player.id]?.online);

  useEffect(watchFriends, []);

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
            <FriendRow key={friend.friendshipId} friend={friend} presence={presence[friend.player.id]} />
          ))}
        </ul>
      )}
      {friends?.length === 0 && (
        <Link className="qlmr-btn" to={FRIENDS_LIST}>
          Find friends
        </Link>
      )}
      <Link className="qlmr-asidecard__foot" to={FRIENDS_LIST}>
        Friends List →
      </Link>
    </AsideCard>
  );
}

function FriendRow({ friend, presence }: { friend: Friend; presence: FriendPresence | undefined }) {
  const { friendshipId, favorite, player } = friend;
  const name = displayPlayerName(player.displayName);
  return (
    <li>
      <span className="qlmr-friends-card__portrait" aria-hidden="true">
        <Avatar url={absoluteAssetUrl(player.avatarUrl)} name={name} isOnline={presence?.online} />
      </span>
      <div className="qlmr-friends-card__text">
        <Link to={`/profile?player=${encodeURIComponent(player.id)}`}>{name}</Link>
        <p>{presenceText(presence)}</p>
      </div>
      <button
        type="button"
        className="qlmr-btn qlmr-btn--ghost qlmr-btn--sm qlmr-btn--icon qlmr-friends-card__star"
        title={favorite ? 'Remove favorite' : 'Mark favorite'}
        aria-label={`Favorite: ${name}`}
        aria-pressed={favorite}
        onClick={() => useFriendsStore.getState().setFavorite(friendshipId, !favorite)}
      >
        <Icon name="star" />
      </button>
    </li>
  );
}
