/** These functions scroll only the area and not the page. Whether the movement is smooth depends on its CSS. */

function offsetIn(area: HTMLElement, element: Element): number {
  return element.getBoundingClientRect().top - area.getBoundingClientRect().top - area.clientTop;
}

/**
 * Scrolls the element to the top of the area. Jumps if it is far away, because the sections between aren't rendered
 * yet.
 */
export function scrollToTop(area: HTMLElement, element: Element): void {
  const offset = offsetIn(area, element);
  const isFar = Math.abs(offset) > 2 * area.clientHeight;
  area.scrollTo({ top: area.scrollTop + offset, behavior: isFar ? 'instant' : 'auto' });
}

/** Scrolls only as far as necessary to show the whole element. */
export function scrollIntoArea(area: HTMLElement, element: Element): void {
  const above = offsetIn(area, element);
  const below = above + element.clientHeight - area.clientHeight;
  const distance = Math.min(above, Math.max(below, 0));
  if (distance !== 0) area.scrollTo({ top: area.scrollTop + distance });
}
