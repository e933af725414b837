import { useEffect, useState } from 'react';
import { SECOND_MS } from '#shared/lib/dates';
import { useGameStore } from '../session/game-store';

/** Long enough to look up from one's cards and read who begins. */
const RESULT_SHOWN_MS = 12 * SECOND_MS;

type Stage = 'open' | 'rolling' | 'settled';

/**
 * Whether to show who goes first: until that is settled and has been read, and whenever the player asks. Closing the
 * banner lasts for the stage that was seen, so that nobody waits in vain for a player who has closed it too early.
 */
export function useRollOffBanner() {
  const stage = useGameStore(({ rolloff }): Stage => {
    if (!rolloff) return 'open';
    return rolloff.result ? 'settled' : 'rolling';
  });
  const [closedAt, setClosedAt] = useState<Stage | null>(stage === 'settled' ? stage : null);
  const [isWanted, setWanted] = useState(false);

  useEffect(() => {
    if (stage !== 'settled' || isWanted) return;
    const timer = setTimeout(() => setClosedAt(stage), RESULT_SHOWN_MS);
    return () => clearTimeout(timer);
  }, [stage, isWanted]);

  return {
    isShown: closedAt !== stage,
    open() {
      setClosedAt(null);
      setWanted(true);
    },
    close() {
      setClosedAt(stage);
      setWanted(false);
    },
  };
}
