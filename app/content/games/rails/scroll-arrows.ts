export interface ScrollArrows {
  left: boolean;
  right: boolean;
}

/** Which way there is more to see. A pixel either way is rounding, not content. */
export function scrollArrowState(scrollLeft: number, scrollWidth: number, clientWidth: number): ScrollArrows {
  const overflows = scrollWidth - clientWidth > 1;
  return {
    left: overflows && scrollLeft > 1,
    right: overflows && scrollLeft + clientWidth < scrollWidth - 1,
  };
}

/** How far one press scrolls: most of what is in view, so that the eye keeps its place. */
export function scrollStep(clientWidth: number): number {
  return Math.max(120, Math.round(0.8 * clientWidth));
}
