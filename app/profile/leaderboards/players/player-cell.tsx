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

/** What has titles of its own in a `qlmr-ranked-player`: lies above the cover of its link, and leads there too. */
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
  /** The first three wear their medal. */
  rank?: number;
  /** Stands below the name. */
  children?: ReactNode;
}

/** A player in a list. Where they stand in a `qlmr-ranked-player`, all of it leads to their profile. */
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
