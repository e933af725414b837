import { useEffect, useEffectEvent } from 'react';
import { onBack } from '#shared/ui/dom/on-back';

/** What this draws answers Back while `active`; see `onBack`. */
export function useBack(active: boolean, answer: (goOn: () => void) => boolean): void {
  const onStep = useEffectEvent(answer);
  useEffect(() => (active ? onBack((goOn) => onStep(goOn)) : undefined), [active]);
}
