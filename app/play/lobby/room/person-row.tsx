/*
 * Lays out one person from plain props: avatar, linked name, badges, facts, optional further
 * content and whatever the caller puts at the end. Whether this is the current player or the host
 * is decided by the caller. Only the picture comes from elsewhere, the profile store.
 */
import type { ReactNode } from 'react';
import { Icon } from '../../../core/kit/icons/icon';
import { Avatar } from '../../../core/kit/portraits/avatar';
import { useProfileStore } from '../../../core/profile/profile-store';
import { PlayerLink } from '../../../players/player-link';
import './player-row.css';

interface PersonRowProps {
  id: string;
  name: string;
  isMe: boolean;
  isHost: boolean;
  /** Side by side below the name. */
  facts: ReactNode;
  /** Below those. */
  more?: ReactNode;
  /** What stands at the end of the row. */
  children: ReactNode;
}

/** Somebody in the lobby, whether they play or not. */
export function PersonRow({ id, name, isMe, isHost, facts, more, children }: PersonRowProps) {
  // This is the picture of the current player, whoever the row is about. It is therefore passed on
  // only if isMe is true; for others the avatar gets just the name.
  const avatarUrl = useProfileStore(({ profile }) => profile?.avatarUrl);
  return (
    <article className="qlmr-lobby-player" data-own={isMe}>
      <Avatar name={name} url={isMe ? avatarUrl : null} size="lg" />
      <div className="qlmr-lobby-player__text">
        <p className="qlmr-lobby-player__name">
          <PlayerLink playerId={id} displayName={name} liveSession />
          {isHost && (
            <span className="qlmr-badge qlmr-badge--gold">
              <Icon name="crown" /> Host
            </span>
          )}
          {isMe && <span className="qlmr-lobby-player__you">(you)</span>}
        </p>
        <p className="qlmr-lobby-player__facts">{facts}</p>
        {more}
      </div>
      {children}
    </article>
  );
}
