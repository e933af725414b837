/*
 * Lays out one player as avatar, name, optional line and the buttons passed as children. Without a
 * player it shows "Unknown" as plain text, since there is no id to link to. The avatar is hidden
 * from screen readers because the name follows as text.
 */
import type { ReactNode } from 'react';
import type { PlayerSummary } from '#shared/api/players';
import { resolveMediaUrl } from '../../core/api/media-url';
import { Avatar } from '../../core/kit/portraits/avatar';
import { PlayerLink } from '../../players/player-link';
import './player-row.css';

interface PlayerRowProps {
  /** Missing if the service sent no player. */
  player?: PlayerSummary;
  /**
   * Request rows leave it out, so it can be undefined as well as true or false.
   */
  isOnline?: boolean;
  /** Shown below the name. */
  line?: string;
  /** The buttons. */
  children?: ReactNode;
}

/** A player in a narrow list. */
export function PlayerRow({ player, isOnline, line, children }: PlayerRowProps) {
  return (
    <div className="qlmr-player-row">
      <span aria-hidden="true">
        <Avatar
          url={resolveMediaUrl(player?.avatarUrl)}
          name={player?.displayName ?? ''}
          isOnline={isOnline}
        />
      </span>
      <div className="qlmr-player-row__text">
        {player ? <PlayerLink playerId={player.id} displayName={player.displayName} /> : 'Unknown'}
        {line && <p>{line}</p>}
      </div>
      {children}
    </div>
  );
}
