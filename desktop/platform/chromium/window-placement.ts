import type { Size } from '../platform';
import type { Bounds, ScreenInfo } from './protocol';

/** The current bounds of a window, as the browser reports them. */
export interface Standing {
  bounds: Bounds;
  content: Size;
  /** The primary screen. */
  screen: ScreenInfo;
}

export interface PlacementRules {
  least?: Size | undefined;
  /** Centres the window, and keeps it with its frame within the work area. */
  isFitted?: boolean | undefined;
  /** Headless windows have no frame. */
  headless?: boolean | undefined;
}

/** Without `left` and `top` the window stays where it is. */
export type Place = Size & Partial<Pick<Bounds, 'left' | 'top'>>;

/** On X11 the browser doesn't report the size of the window manager's frame. This is the largest usual one. */
const UNTOLD_FRAME = { top: 40, side: 8 };

/**
 * With a fractional display scale, a window only gets an exact size if it starts at a whole physical pixel. Multiples
 * of 20 do at every scale in steps of 5%.
 */
const WHOLE_PIXELS = 20;

/** Returns the bounds with which the window's content has the wanted size. The minimum size wins over the work area. */
export function placeFor(wanted: Size, { bounds, content, screen }: Standing, rules: PlacementRules): Place {
  const around = { width: bounds.width - content.width, height: bounds.height - content.height };
  // Smaller differences are rounding errors, not a title bar.
  const isTold = !rules.headless && around.height > UNTOLD_FRAME.side;
  const frame = isTold ? around : { width: 0, height: 0 };
  // A screen without any panel probably has no window manager, and so no frames.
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
