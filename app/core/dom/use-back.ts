import { useEffect, useEffectEvent } from 'react';
import type { Answer } from '#modules/kit/dom/asked-first';
import { onBack } from '#modules/kit/dom/on-back';
import { onLink } from '#modules/kit/dom/on-link';

/** Calls `answer` when the user goes back while `active`; see `onBack`. */
export function useBack(active: boolean, answer: Answer): void {
  const onStep = useEffectEvent(answer);
  useEffect(() => (active ? onBack((goOn) => onStep(goOn)) : undefined), [active]);
}

/** Calls `answer` when the user follows a link to another screen; see `onLink`. */
export function useLinks(answer: Answer): void {
  const onFollow = useEffectEvent(answer);
  useEffect(() => onLink((goOn) => onFollow(goOn)), []);
}
