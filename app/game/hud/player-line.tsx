import type { GamePlayer } from '#shared/api/game-state';
import { PlayerLink } from '../../social/players/player-link';
import { CameraUnconfirmedBadge } from './camera-unconfirmed-badge';
import './player-line.css';

interface PlayerLineProps {
  /** Null while nobody sits there. */
  player: GamePlayer | null;
  fallback: string;
  isMe?: boolean;
}

/** Who sits on this side, and what the other should know of them. */
export function PlayerLine({ player, fallback, isMe }: PlayerLineProps) {
  return (
    <p className="qlmr-player-line">
      <strong>
        {player ? <PlayerLink playerId={player.id} displayName={player.displayName} liveSession /> : fallback}
      </strong>
      {isMe && <span className="qlmr-badge qlmr-badge--cyan">YOU</span>}
      {player && !isMe && !player.isConnected && (
        <span className="qlmr-badge qlmr-badge--red">Disconnected</span>
      )}
      {/* Players see for themselves what their own camera shows. */}
      {player && !isMe && <CameraUnconfirmedBadge playerId={player.id} />}
    </p>
  );
}
