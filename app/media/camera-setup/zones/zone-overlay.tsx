/*
 * Turns pointer and key events over the preview into calls to the zone editor, and keeps the
 * canvas inside it painted. Positions are converted from the screen to the unmirrored picture
 * before the editor sees them. Painting runs outside React: it follows the stores by itself, so
 * moving the pointer does not render this component.
 */
import { type KeyboardEvent, type PointerEvent, useEffect, useRef } from 'react';
import type { CameraSlot } from '#shared/camera/camera-profile';
import type { Point } from '#shared/camera/geometry';
import { keepZonesDrawn } from './keep-zones-drawn';
import type { Size, ZoneEditorStore } from './zone-editor';

/** How far an arrow key moves the pointer, as a fraction of the picture. */
const KEY_STEP = 0.02;

/**
 * Directions as seen on the screen, with y growing downwards.
 */
const KEY_DIRECTIONS: Readonly<Record<string, readonly [x: number, y: number]>> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};

interface ZoneOverlayProps {
  editor: ZoneEditorStore;
  slot: CameraSlot;
  /** The camera's resolution. */
  feed: Size;
}

/** Covers the video and is mirrored together with it. */
export function ZoneOverlay({ editor, slot, feed }: ZoneOverlayProps) {
  const canvas = useRef<HTMLCanvasElement>(null);
  // `slot` is no dependency, because the drawing reads the active slot from the store for every
  // frame.
  useEffect(
    () => (canvas.current ? keepZonesDrawn(canvas.current, editor, feed) : undefined),
    [editor, feed],
  );
  // These functions are created once with the editor, so they can be read without subscribing.
  const { press, move, release, moveByKey, pressByKey } = editor.getState();

  const follow = (event: PointerEvent<HTMLElement>) => move(pointOnPicture(event, slot));

  function onKeyDown(event: KeyboardEvent<HTMLElement>): void {
    // Other keys yield no step and return before `preventDefault`, so Tab can still leave the
    // overlay.
    const [x, y] = KEY_DIRECTIONS[event.key] ?? [0, 0];
    const isPress = event.key === 'Enter' || event.key === ' ';
    // The editor needs the displayed size to measure its grab and closing distances in pixels.
    if (isPress) pressByKey(event.currentTarget.getBoundingClientRect());
    else if (x || y)
      moveByKey(KEY_STEP * turned(x, slot.mirrored), KEY_STEP * turned(y, slot.flippedVertical));
    else return;
    // Otherwise the arrow keys and the space bar could also scroll the page.
    event.preventDefault();
  }

  return (
    <div
      className="qlmr-preview__zones"
      role="application"
      aria-label="Table zones. The arrow keys move the pointer; Enter places a corner, or takes hold of a zone and lets go of it."
      // biome-ignore lint/a11y/noNoninteractiveTabindex: zones can be drawn with the keyboard.
      tabIndex={0}
      onPointerDown={(event) =>
        press(pointOnPicture(event, slot), event.currentTarget.getBoundingClientRect())
      }
      onPointerMove={follow}
      onPointerUp={release}
      onPointerLeave={release}
      onKeyDown={onKeyDown}
    >
      <canvas ref={canvas} />
    </div>
  );
}

/**
 * On a mirrored picture the right arrow has to lower x: a step of 0.02 becomes -0.02, and the
 * crosshair still moves right on the screen.
 */
function turned(step: number, isTurned = false): number {
  return isTurned ? -step : step;
}

/** Converts the pointer's position to fractions of the unmirrored picture. */
export function pointOnPicture(
  {
    clientX,
    clientY,
    currentTarget,
  }: Pick<PointerEvent<HTMLElement>, 'clientX' | 'clientY' | 'currentTarget'>,
  { mirrored, flippedVertical }: Pick<CameraSlot, 'mirrored' | 'flippedVertical'>,
): Point {
  // The box is in screen coordinates, like the pointer, so the fractions count from the left and
  // top as seen.
  const { left, top, width, height } = currentTarget.getBoundingClientRect();
  const x = (clientX - left) / width;
  const y = (clientY - top) / height;
  // In a mirrored box 400 wide, a pointer 100 from the left is at 1 - 0.25 = 0.75 of the picture.
  return { x: mirrored ? 1 - x : x, y: flippedVertical ? 1 - y : y };
}
