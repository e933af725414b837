import type { PageFrame } from '#modules/kit/frame/page-frame';

const OVER = 'is-over';

interface Dragging {
  /** Selects what can be dragged, and where it can be dropped. */
  items: string;
  places: string;
  /** The field of an item's data by which it goes where a text is dropped. */
  name: string;
  /** Is told the data of both. */
  drop(item: DOMStringMap, place: DOMStringMap): unknown;
}

/** Has things of a page dragged to places of it. The place under them is marked `is-over`. */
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
    // Otherwise nothing could be dropped there.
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
