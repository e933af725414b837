/*
 * Turns pointer, wheel and key events on the stage into calls of `moveTo` and `zoomTo`, and calls
 * `onMove` so that the picture can be redrawn. The framing itself keeps the picture within its
 * limits, so nothing is checked here. One finger drags and two pinch; `takeUp` chooses between
 * them whenever a pointer is added or lifted. Drag and pinch are both measured from their start,
 * not from the previous event.
 */
import type { Framing, Point } from './framing';

/** Pixels that an arrow key moves the picture. */
const STEP = 12;
const ZOOM_STEP = 1.1;

const KEYS: Readonly<Record<string, (framing: Framing) => void>> = {
  // The arrows move the view, so the picture goes the other way.
  ArrowLeft: (framing) => move(framing, STEP, 0),
  ArrowRight: (framing) => move(framing, -STEP, 0),
  ArrowUp: (framing) => move(framing, 0, STEP),
  ArrowDown: (framing) => move(framing, 0, -STEP),
  '+': zoomIn,
  '=': zoomIn,
  '-': zoomOut,
  _: zoomOut,
};

function move(framing: Framing, x: number, y: number): void {
  framing.moveTo({ x: framing.position.x + x, y: framing.position.y + y });
}

function zoomIn(framing: Framing, about?: Point): void {
  framing.zoomTo(framing.scale * ZOOM_STEP, about);
}

function zoomOut(framing: Framing, about?: Point): void {
  framing.zoomTo(framing.scale / ZOOM_STEP, about);
}

/** Moves and zooms the picture by mouse, touch, wheel and keyboard. */
export function followGestures(stage: HTMLElement, framing: Framing, onMove: () => void): void {
  const pointers = new Map<number, Point>();
  let drag: { from: Point; position: Point } | null = null;
  let pinch: { distance: number; scale: number } | null = null;

  const pointOf = ({ clientX, clientY }: MouseEvent): Point => {
    const { left, top } = stage.getBoundingClientRect();
    // The border is subtracted too, because positions count from the inside of the stage's border.
    return { x: clientX - left - stage.clientLeft, y: clientY - top - stage.clientTop };
  };

  /** Restarts the drag or pinch from the pointers that are down now, because one was added or lifted. */
  const takeUp = () => {
    const [first, second] = fingers(pointers);
    // A distance of 0 becomes 1, since `pointermove` divides by it.
    pinch = first && second ? { distance: distanceOf(first, second) || 1, scale: framing.scale } : null;
    // Keeping the object is enough: `moveTo` replaces `position` and doesn't change the old one.
    drag = first && !second ? { from: first, position: framing.position } : null;
  };

  stage.addEventListener('pointerdown', (event) => {
    pointers.set(event.pointerId, pointOf(event));
    // Keeps the moves coming to the stage when the pointer leaves it during a drag.
    stage.setPointerCapture(event.pointerId);
    takeUp();
  });
  stage.addEventListener('pointermove', (event) => {
    // Moves without a press, such as a hovering mouse, are ignored.
    if (!pointers.has(event.pointerId)) return;
    const point = pointOf(event);
    pointers.set(event.pointerId, point);
    const [first, second] = fingers(pointers);
    if (pinch && first && second) {
      // Fingers that start 40 pixels apart and are now 80 apart double the scale that the pinch
      // began with.
      const scale = (pinch.scale * distanceOf(first, second)) / pinch.distance;
      framing.zoomTo(scale, { x: (first.x + second.x) / 2, y: (first.y + second.y) / 2 });
    } else if (drag) {
      const { from, position } = drag;
      framing.moveTo({ x: position.x + point.x - from.x, y: position.y + point.y - from.y });
    }
    onMove();
  });
  for (const type of ['pointerup', 'pointercancel'] as const) {
    stage.addEventListener(type, ({ pointerId }) => {
      if (pointers.delete(pointerId)) takeUp();
    });
  }
  stage.addEventListener(
    'wheel',
    (event) => {
      // Stops the page from scrolling, which requires the listener not to be passive.
      event.preventDefault();
      const zoom = event.deltaY < 0 ? zoomIn : zoomOut;
      zoom(framing, pointOf(event));
      onMove();
    },
    { passive: false },
  );
  stage.addEventListener('keydown', (event) => {
    const press = KEYS[event.key];
    // Combinations such as Ctrl and plus stay with the browser.
    if (!press || event.ctrlKey || event.metaKey || event.altKey) return;
    event.preventDefault();
    event.stopPropagation();
    press(framing);
    onMove();
  });
}

/** The first two pointers, which are the ones that pinch. */
function fingers(pointers: ReadonlyMap<number, Point>): Point[] {
  // Sorted by id, so that the choice doesn't depend on the order of the presses.
  const byId = [...pointers].sort(([a], [b]) => a - b);
  return byId.slice(0, 2).map(([, point]) => point);
}

function distanceOf(a: Point, b: Point): number {
  return Math.hypot(a.x - b.x, a.y - b.y);
}
