import type { Size } from '../platform';
import type { Bounds, ScreenInfo } from './protocol';

/** How a window stands, as the browser tells it. */
export interface Standing {
  bounds: Bounds;
  content: Size;
  /** The primary one. */
  screen: ScreenInfo;
}

export interface PlacementRules {
  least?: Size | undefined;
  /** Keeps the window with its frame within the work area, and puts it in the middle. */
  isFitted?: boolean | undefined;
  /** Windows that nobody sees have no frame. */
  headless?: boolean | undefined;
}

/** Without a position the window stays where it is. */
export type Place = Size & Partial<Pick<Bounds, 'left' | 'top'>>;

/** The browser knows nothing of the frames of window managers on X11. No usual one is larger. */
const UNTOLD_FRAME = { top: 40, side: 8 };

/** On a fraction of a scale, a window gets its exact size only where it begins on a whole pixel, as it does here. */
const WHOLE_PIXELS = 20;

/** The place for a window that is to show this much. Where limits contradict each other, the least size holds. */
export function placeFor(wanted: Size, { bounds, content, screen }: Standing, rules: PlacementRules): Place {
  const around = { width: bounds.width - content.width, height: bounds.height - content.height };
  // So little holds no title bar: it comes from rounding.
  const isTold = !rules.headless && around.height > UNTOLD_FRAME.side;
  const frame = isTold ? around : { width: 0, height: 0 };
  // Where nothing takes a part of the screen for itself, nothing frames the windows either.
  const isBare = screen.availWidth === screen.width && screen.availHeight === screen.height;
  const { top, side } = isTold || rules.headless || isBare ? { top: 0, side: 0 } : UNTOLD_FRAME;
  const room = {
    left: screen.availLeft + side,
    top: screen.availTop + top,
    width: screen.availWidth - 2 * side,
    height: screen.availHeight - top - side,
  };
  const sizeOf = (name: keyof Size) => {
    const most = rules.isFitted ? room[name] - frame[name] : Infinity;
    return frame[name] + Math.max(rules.least?.[name] ?? 0, Math.min(most, wanted[name]));
  };
  const size = { width: sizeOf('width'), height: sizeOf('height') };
  if (rules.isFitted) {
    const left = room.left + Math.max(0, Math.round((room.width - size.width) / 2));
    return { ...size, left, top: room.top + Math.max(0, Math.round((room.height - size.height) / 2)) };
  }
  if (Number.isInteger(screen.devicePixelRatio)) return size;
  const onPixel = (position: number) => Math.ceil(position / WHOLE_PIXELS) * WHOLE_PIXELS;
  return { ...size, left: onPixel(bounds.left), top: onPixel(Math.max(room.top, bounds.top)) };
}
