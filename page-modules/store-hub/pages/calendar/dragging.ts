/*
 * Connects dragging to moveEvent: a dropped event's id and the day it lands on come from the
 * data-event and data-day attributes, and canMove must accept both before anything is sent.
 */
import { kept } from '#modules/kit/frame/kept';
import { followDragging } from '#modules/store-hub/kit/dragging';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { canMove, moveEvent } from './changes';

/** Lets the user drag events to another day. */
export const followEvents = kept((visit: StoreVisit) => {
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
