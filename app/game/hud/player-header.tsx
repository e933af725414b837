import type { ReactNode } from 'react';
import type { GamePlayer } from '#shared/api/game-state';
import { classNames } from '#shared/lib/class-names';
import { PlayerLink } from '../../players/player-link';
import { CameraUnconfirmedBadge } from './camera-unconfirmed-badge';
import './player-header.css';
import './side-panel.css';

interface PlayerHeaderProps {
  /** Null while the seat is empty. */
  player: GamePlayer | null;
  isMe?: boolean;
  /** The player's hero or deck. */
  children: ReactNode;
}

/** The heading of one side of the table: the player's name and badges. */
export function PlayerHeader({ player, isMe = false, children }: PlayerHeaderProps) {
  const vacancy = isMe ? 'You' : 'Waiting...';
  return (
    <header className={classNames('qlmr-side-panel qlmr-player-header', isMe && 'is-me')}>
      <p className="qlmr-player-header__name">
        <strong>
          {player ? (
            <PlayerLink playerId={player.id} displayName={player.displayName} liveSession />
          ) : (
            vacancy
          )}
        </strong>
        {isMe && <span className="qlmr-badge qlmr-badge--cyan">YOU</span>}
        {player && !isMe && !player.isConnected && (
          <span className="qlmr-badge qlmr-badge--red">Disconnected</span>
        )}
        {/* Not for the player themselves, who can see their own camera picture. */}
        {player && !isMe && <CameraUnconfirmedBadge playerId={player.id} />}
      </p>
      {children}
    </header>
  );
}
