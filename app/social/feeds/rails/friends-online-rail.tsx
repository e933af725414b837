/*
 * Lists friends who are around right now in a side panel. Friends and their presence come from the
 * shared friends store, which is watched while the panel is mounted. Each friend gets a status or
 * is dropped, then the rest is sorted and cut to a fixed number.
 */
import { useEffect } from 'react';
import { Link } from 'react-router';
import type { FriendPresence } from '#shared/api/friends';
import { sortedBy } from '#shared/lib/sorting';
import { useFriendsStore, watchFriends } from '../../../players/friends-store';
import { PlayerRow } from '../../friends/player-row';
import { SocialPanel } from '../../social-panel';
import { socialHref } from '../../social-routes';
import './friends-online-rail.css';

const SHOWN_FRIENDS = 8;

const STATUS_TEXTS = { match: 'In a match', online: 'Online' } as const;

/**
 * A match wins over being online, so a friend with `inGame` set is listed even if `online` is
 * false. Null means that the friend is left out.
 */
export function railPresenceStatus(presence: FriendPresence | undefined): keyof typeof STATUS_TEXTS | null {
  if (presence?.inGame) return 'match';
  return presence?.online ? 'online' : null;
}

/** Friends who are online, those in a match first. */
export function FriendsOnlineRail() {
  const friends = useFriendsStore((store) => store.friends);
  const presence = useFriendsStore((store) => store.presence);
  useEffect(watchFriends, []);

  // Filters and maps in one step: an empty array removes the friend.
  const around = (friends ?? []).flatMap(({ player }) => {
    const status = railPresenceStatus(presence[player.id]);
    return status ? [{ player, status }] : [];
  });
  // Sorted before cutting, so that a friend in a match isn't lost behind eight who are merely
  // online. If only `a` is in a match, the result is 0 - 1 = -1, which puts `a` first.
  const shown = sortedBy(around, (a, b) => Number(b.status === 'match') - Number(a.status === 'match')).slice(
    0,
    SHOWN_FRIENDS,
  );

  return (
    <SocialPanel title="Online Now">
      {shown.length === 0 && <p>No friends online right now.</p>}
      <ul className="qlmr-social-friendrail">
        {shown.map(({ player, status }) => (
          <li key={player.id} data-status={status}>
            <PlayerRow player={player} line={STATUS_TEXTS[status]} />
          </li>
        ))}
      </ul>
      <Link to={socialHref({ tab: 'friends' })}>View all friends</Link>
    </SocialPanel>
  );
}
