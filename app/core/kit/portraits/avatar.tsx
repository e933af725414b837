import { useState } from 'react';
import { displayPlayerName } from '#shared/account/deleted-players';
import { classNames } from '#shared/lib/class-names';
import { styleVariables } from '../style-variables';
import { initialOf } from './initial';
import { PresenceDot } from './presence-dot';
import '#modules/kit/pieces/avatar.css';

interface AvatarProps {
  url?: string | null;
  name: string;
  size?: 'sm' | 'lg' | 'xl';
  ring?: 'gold' | 'chrome' | 'coral';
  /** Adds a dot that shows whether the player is online. */
  isOnline?: boolean;
}

/** A player's picture, or the initial of their name if there is none. */
export function Avatar({ url, name: playerName, size = 'sm', ring, isOnline }: AvatarProps) {
  const name = displayPlayerName(playerName);
  const [hasFailed, setFailed] = useState(false);
  return (
    <span
      className={classNames('qlmr-avatar', size !== 'sm' && size, ring && 'ring')}
      style={ring && styleVariables({ '--rank': `var(--${ring})` })}
      title={name}
    >
      {url && !hasFailed ? (
        <img src={url} alt={name} onError={() => setFailed(true)} />
      ) : (
        initialOf(name) || '?'
      )}
      {isOnline !== undefined && <PresenceDot isOnline={isOnline} />}
    </span>
  );
}
