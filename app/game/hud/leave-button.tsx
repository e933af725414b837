import { useState } from 'react';
import { useNavigate } from 'react-router';
import { useGameStore } from '../session/game-store';
import { LeaveMatchDialog } from './leave-match-dialog';

/** The way out of a match, with a question while it still runs. */
export function LeaveButton() {
  const isLive = useGameStore(({ gameState }) => !gameState?.isFinished);
  const isWatching = useGameStore((store) => !store.getMyPlayer());
  const navigate = useNavigate();
  const [isLeaving, setLeaving] = useState(false);
  return (
    <>
      <button type="button" className="qlmr-btn" onClick={() => (isLive ? setLeaving(true) : navigate('/'))}>
        Leave
      </button>
      {isLeaving && (
        <LeaveMatchDialog
          isWatching={isWatching}
          onStay={() => setLeaving(false)}
          onLeave={() => navigate('/')}
        />
      )}
    </>
  );
}
