import type { ReactNode } from 'react';
import { Link } from 'react-router';
import type { LeaderboardRow } from '#shared/api/rankings';
import { classNames } from '#shared/lib/class-names';
import { absoluteAssetUrl } from '../../../core/api/asset-url';
import { SampleBadge } from '../../../core/kit/notices/sample-badge';
import { Avatar } from '../../../core/kit/portraits/avatar';
import { PlayerLink } from '../../../players/player-link';
import { profilePath } from '../../../players/profile-path';
import './player-cell.css';

const MEDAL_RINGS = { 1: 'gold', 2: 'chrome', 3: 'coral' } as const;

function ringOf(rank: number | undefined) {
  return rank === 1 || rank === 2 || rank === 3 ? MEDAL_RINGS[rank] : undefined;
}

/**
 * Wraps elements with tooltips in a `qlmr-ranked-player`. They must lie above the link that covers the row, so they
 * link to the profile themselves.
 */
export function ProfileWay({ playerId, children }: { playerId: string; children: ReactNode }) {
  return (
    <Link className="qlmr-ranked-player__way" to={profilePath(playerId)} tabIndex={-1}>
      {children}
    </Link>
  );
}

interface PlayerCellProps {
  player: Pick<LeaderboardRow, 'playerId' | 'displayName' | 'avatarUrl'> & { isSample?: boolean };
  isMe?: boolean;
  /** The avatars of the first three players have a ring. */
  rank?: number;
  /** Shown below the name. */
  children?: ReactNode;
}

/** The name and picture of a player in a list. In a `qlmr-ranked-player`, the whole row links to the profile. */
export function PlayerCell({ player, isMe = false, rank, children }: PlayerCellProps) {
  const { playerId, displayName, avatarUrl, isSample = false } = player;
  return (
    <span className="qlmr-player-cell">
      <Avatar url={absoluteAssetUrl(avatarUrl)} name={displayName} ring={ringOf(rank)} />
      <span>
        <PlayerLink playerId={playerId} displayName={displayName} className={classNames(isMe && 'is-me')} />{' '}
        <SampleBadge isSample={isSample} />
        {isMe && '(you)'}
        {children}
      </span>
    </span>
  );
}
