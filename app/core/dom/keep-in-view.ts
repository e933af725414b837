/** This much of the neighbours stays visible, to show that there is more to scroll to. */
const PEEK_PX = 40;

/**
 * Scrolls a box so that an item in it is visible, and again whenever one of the two changes its size, until the
 * returned function is called. Unlike `scrollIntoView`, it doesn't scroll the page.
 */
export function keepInView(item: HTMLElement, box: HTMLElement): () => void {
  const show = () => {
    const [inner, outer] = [item.getBoundingClientRect(), box.getBoundingClientRect()];
    box.scrollLeft += wayInto(inner.left - outer.left, inner.right - outer.right);
    box.scrollTop += wayInto(inner.top - outer.top, inner.bottom - outer.bottom);
  };
  show();
  const sizes = new ResizeObserver(show);
  sizes.observe(box);
  sizes.observe(item);
  return () => sizes.disconnect();
}

/** How far to scroll. `start` and `end` are the distances of the item from the start and the end of the box. */
function wayInto(start: number, end: number): number {
  return Math.min(start - PEEK_PX, 0) || Math.max(end + PEEK_PX, 0);
}
