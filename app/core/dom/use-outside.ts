import { type RefObject, useEffect, useEffectEvent } from 'react';

/** Calls `leave` when the user presses the mouse or moves the focus outside all of the elements. */
export function useOutside(
  event: 'mousedown' | 'focusin',
  elements: readonly RefObject<HTMLElement | null>[],
  leave: () => void,
): void {
  const onEvent = useEffectEvent(({ target }: Event) => {
    const isInside = target instanceof Node && elements.some(({ current }) => current?.contains(target));
    if (!isInside) leave();
  });
  useEffect(() => {
    const listener = (happened: Event) => onEvent(happened);
    document.addEventListener(event, listener, true);
    return () => document.removeEventListener(event, listener, true);
  }, [event]);
}
