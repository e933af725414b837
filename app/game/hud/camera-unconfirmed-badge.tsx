import { useTableStore } from '../room/table-store';
import { useGameStore } from '../session/game-store';

/** Marks a player who hasn't ticked the camera checklist before the match. */
export function CameraUnconfirmedBadge({ playerId }: { playerId: string }) {
  const isUnconfirmed = useGameStore(({ gameState }) => gameState?.cameraUnconfirmed.includes(playerId));
  const hasCamera = useTableStore(({ cameras }) => !cameras.get(playerId)?.isMissing);
  return (
    isUnconfirmed &&
    hasCamera && <span className="qlmr-badge qlmr-badge--gold">Camera areas not confirmed</span>
  );
}
