/** These move the area alone, as smoothly as its style says; the page around it stays where it is. */

function offsetIn(area: HTMLElement, element: Element): number {
  return element.getBoundingClientRect().top - area.getBoundingClientRect().top - area.clientTop;
}

/** Brings the element to the top. A place that is far away is jumped to, since nothing between is drawn yet. */
export function scrollToTop(area: HTMLElement, element: Element): void {
  const offset = offsetIn(area, element);
  const isFar = Math.abs(offset) > 2 * area.clientHeight;
  area.scrollTo({ top: area.scrollTop + offset, behavior: isFar ? 'instant' : 'auto' });
}

/** Moves no further than it takes to see the whole element. */
export function scrollIntoArea(area: HTMLElement, element: Element): void {
  const above = offsetIn(area, element);
  const below = above + element.clientHeight - area.clientHeight;
  const distance = Math.min(above, Math.max(below, 0));
  if (distance !== 0) area.scrollTo({ top: area.scrollTop + distance });
}
