import { useState } from 'react';
import { displayPlayerName, isDeletedPlayerName } from '#shared/account/deleted-players';
import { classNames } from '#shared/lib/class-names';
import { GoButton } from '../core/kit/buttons/go-button';
import { inPart } from '../core/parts/in-part';
import { profilePath } from './profile-path';
import './player-link.css';

const PlayerProfileModal = inPart(() => import('./player-profile-modal'), 'PlayerProfileModal');

interface PlayerLinkProps {
  playerId: string;
  displayName: string;
  /** The player must stay on this screen, e.g. at a table or in a lobby. */
  liveSession?: boolean;
  className?: string;
}

/** The name of a player. It links to their profile, or opens a card if `liveSession` is set. */
export function PlayerLink({ playerId, displayName, liveSession = false, className }: PlayerLinkProps) {
  const [isOpen, setOpen] = useState(false);
  if (playerId === '' || isDeletedPlayerName(displayName)) {
    return <span className={className}>{displayPlayerName(displayName)}</span>;
  }
  const look = classNames('qlmr-player-link', className);
  if (!liveSession) {
    return (
      <GoButton className={look} to={profilePath(playerId)}>
        {displayName}
      </GoButton>
    );
  }
  return (
    <>
      <button type="button" className={look} aria-haspopup="dialog" onClick={() => setOpen(true)}>
        {displayName}
      </button>
      {isOpen && <PlayerProfileModal key={playerId} playerId={playerId} onClose={() => setOpen(false)} />}
    </>
  );
}
