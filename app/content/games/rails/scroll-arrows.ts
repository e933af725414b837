export interface ScrollArrows {
  left: boolean;
  right: boolean;
}

/** The directions in which there is more to see. Differences of one pixel are ignored as rounding errors. */
export function scrollArrowState(scrollLeft: number, scrollWidth: number, clientWidth: number): ScrollArrows {
  const overflows = scrollWidth - clientWidth > 1;
  return {
    left: overflows && scrollLeft > 1,
    right: overflows && scrollLeft + clientWidth < scrollWidth - 1,
  };
}

/** The distance per click: most of the visible width, so that some tiles stay visible. */
export function scrollStep(clientWidth: number): number {
  return Math.max(120, Math.round(0.8 * clientWidth));
}
