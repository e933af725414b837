import { useEffect, useEffectEvent } from 'react';
import { onBack } from '#shared/ui/dom/on-back';
import { onLink } from '#shared/ui/dom/on-link';

/** What this draws answers Back while `active`; see `onBack`. */
export function useBack(active: boolean, answer: (goOn: () => void) => boolean): void {
  const onStep = useEffectEvent(answer);
  useEffect(() => (active ? onBack((goOn) => onStep(goOn)) : undefined), [active]);
}

/** What this draws answers the links to other screens; see `onLink`. */
export function useLinks(answer: (goOn: () => void) => boolean): void {
  const onFollow = useEffectEvent(answer);
  useEffect(() => onLink((goOn) => onFollow(goOn)), []);
}
