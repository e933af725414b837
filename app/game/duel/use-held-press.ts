import { type PointerEvent, useEffect, useLayoutEffect, useRef } from 'react';

const REPEAT_AFTER_MS = 400;
const REPEAT_EVERY_MS = 80;

/** Props for a button that repeats `act` while it is held down, so that 12 damage doesn't take 12 clicks. */
export function useHeldPress(act: () => void) {
  const latest = useRef(act);
  useLayoutEffect(() => {
    latest.current = act;
  });
  const press = useRef({ timer: 0, hasRepeated: false });

  const release = () => window.clearTimeout(press.current.timer);
  useEffect(() => () => window.clearTimeout(press.current.timer), []);

  function repeat(): void {
    latest.current();
    press.current = { timer: window.setTimeout(repeat, REPEAT_EVERY_MS), hasRepeated: true };
  }
  function leave(): void {
    release();
    press.current.hasRepeated = false;
  }

  return {
    onPointerDown({ button }: PointerEvent) {
      if (button === 0)
        press.current = { timer: window.setTimeout(repeat, REPEAT_AFTER_MS), hasRepeated: false };
    },
    onPointerUp: release,
    onPointerLeave: leave,
    onPointerCancel: leave,
    onClick() {
      // The click event that follows a long press must not act once more.
      if (!press.current.hasRepeated) act();
      press.current.hasRepeated = false;
    },
  };
}
