import type { HubVisit } from '#shared/storehub-ui/hub-page';
import { kept } from '#shared/ui/page-module/kept';
import { canMove, moveEvent } from './changes';

const OVER = 'is-over';

/** Events are dragged from day to day. */
export const followDragging = kept((visit: HubVisit) => {
  const { root, listeners } = visit.frame;
  let dragged: string | null = null;
  let over: HTMLElement | null = null;

  const dayAt = ({ target }: Event) =>
    target instanceof Element ? target.closest<HTMLElement>('[data-day].qlmr-sh-day') : null;
  function mark(day: HTMLElement | null): void {
    if (over === day) return;
    over?.classList.remove(OVER);
    day?.classList.add(OVER);
    over = day;
  }
  function end(): void {
    mark(null);
    dragged = null;
  }

  listeners.delegate(root, 'dragstart', '[data-event]', (item, event) => {
    dragged = item.dataset.event ?? null;
    event.dataTransfer?.setData('text/plain', dragged ?? '');
    if (event.dataTransfer) event.dataTransfer.effectAllowed = 'move';
  });
  listeners.on(root, 'dragover', (event) => {
    if (dragged === null) return;
    const day = dayAt(event);
    mark(day);
    // Otherwise nothing could be dropped there.
    if (day) event.preventDefault();
  });
  listeners.on(root, 'drop', (event) => {
    const [id, day] = [dragged, dayAt(event)?.dataset.day];
    if (id === null) return;
    event.preventDefault();
    end();
    if (day && canMove(visit, id, day)) void moveEvent({ id, day }, visit);
  });
  listeners.on(root, 'dragend', end);
  return {};
});
