import { useEffect, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { useTableStore } from '../room/table-store';
import { useGameStore } from '../session/game-store';
import { NOTHING_PLANNED, type PlannedEffects } from './duel-commands';

/** What the player is about to send, and the controls for it. In a small window these may be out of sight when they are needed. */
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
    /** For what is planned elsewhere than at the controls, which then wait for the player to send it. */
    plan(effects: PlannedEffects): void {
      // The button can't take the focus before there is something to send.
      flushSync(() => setPlanned(effects));
      sendButton.current?.focus({ preventScroll: true });
      controls.current?.scrollIntoView({ block: 'nearest' });
    },
  };
}
