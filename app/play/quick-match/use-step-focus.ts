import { type RefObject, useEffect, useRef } from 'react';

/** Focuses the heading of a new step, because the clicked button was removed with the previous one. */
export function useStepFocus(steps: RefObject<HTMLElement | null>, step: number | null): void {
  const before = useRef(step);
  useEffect(() => {
    // Notices about missing cameras or consent may be above the step. They have no step number.
    const heading = steps.current?.querySelector<HTMLElement>('.qlmr-panel__step + div h2');
    const hasChanged = before.current !== step;
    before.current = step;
    if (!hasChanged || !heading || document.activeElement !== document.body) return;
    heading.tabIndex = -1;
    heading.focus({ preventScroll: true });
  }, [steps, step]);
}
