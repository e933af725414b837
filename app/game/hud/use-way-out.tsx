import { type ReactNode, useState } from 'react';
import { useNavigate } from 'react-router';
import { useGameStore } from '../session/game-store';
import { LeaveMatchDialog } from './leave-match-dialog';

/** `leave` goes home, but asks for confirmation first while the match is running. The caller must render `question`. */
export function useWayOut(): { leave: () => void; question: ReactNode } {
  const isMatchLive = useGameStore(({ gameState }) => !gameState?.isFinished);
  // Eliminated players count as spectators: they don't forfeit by leaving.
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
