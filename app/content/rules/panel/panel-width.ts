import {
  type KeyboardEvent,
  type PointerEvent,
  type RefObject,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { storedValue } from '#modules/kit/device/stored-value';
import { finiteOrNull } from '#shared/lib/numbers';

export const PANEL_WIDTH_MIN = 320;
const PANEL_WIDTH_MAX = 900;
const PANEL_WIDTH_DEFAULT = 420;
const KEY_STEP = 20;

/** The minimum width of the screen beside the panel. */
const SCREEN_WIDTH_MIN = 384;

/** `room` is the total width of the panel and the screen beside it. */
export function fittingWidth(wanted: number, room = Infinity): number {
  const widest = Math.min(PANEL_WIDTH_MAX, room - SCREEN_WIDTH_MIN);
  return Math.max(Math.min(Math.round(wanted), widest), PANEL_WIDTH_MIN);
}

export const storedPanelWidth = storedValue<number>('device', 'qlmr.scrollwick.width', {
  parse: (text) => fittingWidth(finiteOrNull(Number.parseFloat(text ?? '')) ?? PANEL_WIDTH_DEFAULT),
  format: String,
});

const KEY_STEPS: Readonly<Record<string, number>> = { ArrowLeft: -KEY_STEP, ArrowRight: KEY_STEP };

interface Drag {
  /** The distance between the pointer and the edge of the panel. */
  grip: number;
  width?: number;
}

/** The current and the maximum width of the panel, and the props of the handle to resize it. */
export function usePanelWidth(panel: RefObject<HTMLElement | null>) {
  const room = useSharedRoom(panel);
  const [wanted, setWanted] = useState(storedPanelWidth.read);
  const drag = useRef<Drag | null>(null);
  const width = fittingWidth(wanted, room);

  const resize = (next: number) => {
    const reached = fittingWidth(next, room);
    setWanted(reached);
    return reached;
  };
  const handle = {
    onPointerDown(event: PointerEvent) {
      event.preventDefault();
      event.currentTarget.setPointerCapture(event.pointerId);
      drag.current = { grip: event.clientX - width };
    },
    onPointerMove({ clientX }: PointerEvent) {
      if (drag.current) drag.current.width = resize(clientX - drag.current.grip);
    },
    onLostPointerCapture() {
      if (drag.current?.width) storedPanelWidth.write(drag.current.width);
      drag.current = null;
    },
    onKeyDown({ key }: KeyboardEvent) {
      const step = KEY_STEPS[key];
      if (step) storedPanelWidth.write(resize(width + step));
    },
  };
  return { width, widest: fittingWidth(Infinity, room), handle };
}

function useSharedRoom(panel: RefObject<HTMLElement | null>): number {
  // 0 until measured: then the panel has its minimum width and can't push the screen out of the window.
  const [room, setRoom] = useState(0);
  useLayoutEffect(() => {
    const { current } = panel;
    const screen = current?.nextElementSibling;
    if (!current || !(screen instanceof HTMLElement)) return;
    const measure = () => setRoom(current.offsetWidth + screen.offsetWidth);
    measure();
    const sizes = new ResizeObserver(measure);
    sizes.observe(screen);
    return () => sizes.disconnect();
  }, [panel]);
  return room;
}
