import { type RefObject, useEffect, useRef } from 'react';

/** The button that led to a step has gone with the one before: the new step's heading takes the focus. */
export function useStepFocus(steps: RefObject<HTMLElement | null>, step: number | null): void {
  const before = useRef(step);
  useEffect(() => {
    // Cards about missing cameras or consent may stand above it, without a number.
    const heading = steps.current?.querySelector<HTMLElement>('.qlmr-panel__step + div h2');
    const hasChanged = before.current !== step;
    before.current = step;
    if (!hasChanged || !heading || document.activeElement !== document.body) return;
    heading.tabIndex = -1;
    heading.focus({ preventScroll: true });
  }, [steps, step]);
}
