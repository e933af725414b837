import { useEffect, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { useTableStore } from '../room/table-store';
import { useGameStore } from '../session/game-store';
import { NOTHING_PLANNED, type PlannedEffects } from './duel-commands';

/**
 * The effects that the player is about to send, and refs to their controls, which are scrolled into view when they are
 * needed: in a small window they may be below the fold.
 */
export function usePlan() {
  const [planned, setPlanned] = useState(NOTHING_PLANNED);
  const controls = useRef<HTMLElement>(null);
  const sendButton = useRef<HTMLButtonElement>(null);
  const myPlayerId = useGameStore((store) => store.myPlayerId);
  const isAttacked = useTableStore(({ proposal }) => proposal !== null && proposal.defenderId === myPlayerId);
  useEffect(() => {
    if (isAttacked) controls.current?.scrollIntoView({ block: 'nearest' });
  }, [isAttacked]);
  return {
    controls,
    row: { planned, onPlan: setPlanned, sendButton },
    /** Sets effects from elsewhere (e.g. an ability) and leads the player to the send button. */
    plan(effects: PlannedEffects): void {
      // `flushSync`: the send button is disabled, and can't be focused, until the effects are rendered.
      flushSync(() => setPlanned(effects));
      sendButton.current?.focus({ preventScroll: true });
      controls.current?.scrollIntoView({ block: 'nearest' });
    },
  };
}
