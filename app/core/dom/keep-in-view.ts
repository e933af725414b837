/** So much of the neighbours shows too, to tell that there is more. */
const PEEK_PX = 40;

/**
 * Scrolls a box to an item in it, again whenever one of the two changes its size, until the returned function is
 * called. Unlike `scrollIntoView` it leaves the page where it is.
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

/** From where the item begins and ends, as seen from the same edges of the box. */
function wayInto(start: number, end: number): number {
  return Math.min(start - PEEK_PX, 0) || Math.max(end + PEEK_PX, 0);
}
