import type { ReactNode } from 'react';
import { Icon } from '../../core/kit/icons/icon';
import './room-closed.css';

/** Shown instead of a lobby or draft that the player can't join. */
export function RoomClosed({ reason, children }: { reason: string; children: ReactNode }) {
  return (
    <div className="qlmr-room-closed" role="alert">
      <Icon name="cross" />
      <h1>{reason}</h1>
      <div className="qlmr-actions">{children}</div>
    </div>
  );
}
