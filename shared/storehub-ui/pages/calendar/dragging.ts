/*
 * Connects dragging in the calendar to the change that moves an event, once per visit, so repeated
 * calls don't attach it again.
 */
import type { HubVisit } from '#shared/storehub-ui/hub-page';
import { followDragging } from '#shared/storehub-ui/kit/dragging';
import { kept } from '#shared/ui/page-module/kept';
import { canMove, moveEvent } from './changes';

/** Events are dragged from day to day. */
export const followEvents = kept((visit: HubVisit) => {
  followDragging(visit.frame, {
    items: '[data-event]',
    places: '[data-day].qlmr-sh-day',
    name: 'event',
    // Nothing moves unless both values are present and `canMove` agrees.
    drop({ event: id }, { day }) {
      if (id && day && canMove(visit, id, day)) void moveEvent({ id, day }, visit);
    },
  });
  return {};
});
