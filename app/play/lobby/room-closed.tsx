import type { ReactNode } from 'react';
import { Icon } from '../../core/kit/icons/icon';
import './room-closed.css';

/** Stands in the place of a lobby or a draft that the player can't be in. */
export function RoomClosed({ reason, children }: { reason: string; children: ReactNode }) {
  return (
    <div className="qlmr-room-closed" role="alert">
      <Icon name="cross" />
      <h1>{reason}</h1>
      <div className="qlmr-actions">{children}</div>
    </div>
  );
}
