import { type ReactNode, useState } from 'react';
import { useNavigate } from 'react-router';
import { useGameStore } from '../session/game-store';
import { LeaveMatchDialog } from './leave-match-dialog';

/** The way out of a match. While it still runs, that takes an answer to the question, which has to be drawn. */
export function useWayOut(): { leave: () => void; question: ReactNode } {
  const isMatchLive = useGameStore(({ gameState }) => !gameState?.isFinished);
  // An eliminated player only watches, too.
  const isWatching = useGameStore((store) => store.getMyPlayer()?.isEliminated ?? true);
  const navigate = useNavigate();
  const [isAsked, setAsked] = useState(false);
  const goHome = () => navigate('/');
  return {
    leave: () => (isMatchLive ? setAsked(true) : goHome()),
    question: isAsked && (
      <LeaveMatchDialog isWatching={isWatching} onStay={() => setAsked(false)} onLeave={goHome} />
    ),
  };
}
