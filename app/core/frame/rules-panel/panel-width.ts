/*
 * Keeps the width of a panel within its limits, and changes it by pointer or arrow keys. A drag
 * only updates the state and is stored once, when the pointer capture ends; a key step is stored
 * at once.
 */
import { type KeyboardEvent, type PointerEvent, useRef, useState } from 'react';
import { storedValue } from '../../device/stored-value';

export const PANEL_WIDTH_MIN = 320;
export const PANEL_WIDTH_MAX = 900;
const PANEL_WIDTH_DEFAULT = 420;
const KEY_STEP = 20;

function fitting(width: number): number {
  return Math.min(Math.max(Math.round(width), PANEL_WIDTH_MIN), PANEL_WIDTH_MAX);
}

export const storedPanelWidth = storedValue<number>('qlmr.scrollwick.width', {
  // Missing or unreadable text parses to NaN, which like 0 gives 420. A stored 1200 becomes 900.
  parse: (text) => fitting(Number.parseFloat(text ?? '') || PANEL_WIDTH_DEFAULT),
  format: String,
});

const KEY_STEPS: Readonly<Record<string, number>> = { ArrowLeft: -KEY_STEP, ArrowRight: KEY_STEP };

/** The panel's width, and what makes an element the handle that changes it. */
export function usePanelWidth() {
  const [width, setWidth] = useState(storedPanelWidth.read);
  const drag = useRef<{ pointerX: number; width: number } | null>(null);

  const handle = {
    onPointerDown(event: PointerEvent) {
      event.preventDefault();
      event.currentTarget.setPointerCapture(event.pointerId);
      // Moves are measured from this start, not from the previous move: pressed at 500 with width
      // 420, a pointer at 560 gives 480.
      drag.current = { pointerX: event.clientX, width };
    },
    onPointerMove({ clientX }: PointerEvent) {
      if (drag.current) setWidth(fitting(drag.current.width + clientX - drag.current.pointerX));
    },
    onLostPointerCapture() {
      drag.current = null;
      storedPanelWidth.write(width);
    },
    onKeyDown({ key }: KeyboardEvent) {
      const step = KEY_STEPS[key];
      if (!step) return;
      const wanted = fitting(width + step);
      setWidth(wanted);
      storedPanelWidth.write(wanted);
    },
  };
  return { width, handle };
}
