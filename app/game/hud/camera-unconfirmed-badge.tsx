import { useTableStore } from '../room/table-store';
import { useGameStore } from '../session/game-store';

/** Beside a player who hasn't confirmed that the camera shows all of their table. */
export function CameraUnconfirmedBadge({ playerId }: { playerId: string }) {
  const isUnconfirmed = useGameStore(({ gameState }) => gameState?.cameraUnconfirmed.includes(playerId));
  const hasCamera = useTableStore(({ cameras }) => !cameras.get(playerId)?.isMissing);
  return (
    isUnconfirmed &&
    hasCamera && <span className="qlmr-badge qlmr-badge--gold">Camera areas not confirmed</span>
  );
}
