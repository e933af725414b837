import type { PageFrame } from '#modules/kit/frame/page-frame';

const OVER = 'is-over';

interface Dragging {
  /** `items` selects the draggable elements, `places` those they can be dropped on. */
  items: string;
  places: string;
  /** The `data-` field of an item that becomes the text of the drag, for drops outside the page. */
  name: string;
  /** Called with the `dataset` of both. */
  drop(item: DOMStringMap, place: DOMStringMap): unknown;
}

/** Lets the user drag elements of the page to other ones. The one under the pointer gets the class `is-over`. */
export function followDragging(
  { root, listeners }: PageFrame,
  { items, places, name, drop }: Dragging,
): void {
  let dragged: DOMStringMap | null = null;
  let over: HTMLElement | null = null;

  const placeAt = ({ target }: Event) =>
    target instanceof Element ? target.closest<HTMLElement>(places) : null;
  function mark(place: HTMLElement | null): void {
    if (over === place) return;
    over?.classList.remove(OVER);
    place?.classList.add(OVER);
    over = place;
  }
  function end(): void {
    mark(null);
    dragged = null;
  }

  listeners.delegate(root, 'dragstart', items, (item, event) => {
    dragged = { ...item.dataset };
    event.dataTransfer?.setData('text/plain', item.dataset[name] ?? '');
    if (event.dataTransfer) event.dataTransfer.effectAllowed = 'move';
  });
  listeners.on(root, 'dragover', (event) => {
    if (!dragged) return;
    const place = placeAt(event);
    mark(place);
    // The browser allows a drop only if `dragover` is cancelled.
    if (place) event.preventDefault();
  });
  listeners.on(root, 'drop', (event) => {
    const [item, place] = [dragged, placeAt(event)];
    if (!item) return;
    event.preventDefault();
    end();
    if (place) drop(item, place.dataset);
  });
  listeners.on(root, 'dragend', end);
}
