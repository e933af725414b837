import { kept } from '#modules/kit/frame/kept';
import type { HubVisit } from '#modules/store-hub/hub-page';
import { followDragging } from '#modules/store-hub/kit/dragging';
import { canMove, moveEvent } from './changes';

/** Events are dragged from day to day. */
export const followEvents = kept((visit: HubVisit) => {
  followDragging(visit.frame, {
    items: '[data-event]',
    places: '[data-day].qlmr-sh-day',
    name: 'event',
    drop({ event: id }, { day }) {
      if (id && day && canMove(visit, id, day)) void moveEvent({ id, day }, visit);
    },
  });
  return {};
});
