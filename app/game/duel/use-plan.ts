import { useEffect, useRef, useState } from 'react';
import { DamageType } from '#shared/dice-throne/damage-types';
import { useTableStore } from '../room/table-store';
import { useGameStore } from '../session/game-store';
import { NOTHING_PLANNED, type PlannedEffects } from './duel-commands';

/** What the player is about to send, and the controls for it. In a small window these may be out of sight when they are needed. */
export function usePlan() {
  const [planned, setPlanned] = useState<PlannedEffects>({
    ...NOTHING_PLANNED,
    damageType: DamageType.NORMAL,
  });
  const controls = useRef<HTMLElement>(null);
  const myPlayerId = useGameStore((store) => store.myPlayerId);
  const isAttacked = useTableStore(({ proposal }) => proposal !== null && proposal.defenderId === myPlayerId);
  useEffect(() => {
    if (isAttacked) controls.current?.scrollIntoView({ block: 'nearest' });
  }, [isAttacked]);
  return {
    controls,
    planned,
    setPlanned,
    /** For what is planned elsewhere than at the controls. */
    plan(effects: PlannedEffects): void {
      setPlanned(effects);
      controls.current?.scrollIntoView({ block: 'nearest' });
    },
  };
}
