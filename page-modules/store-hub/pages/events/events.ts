import type { StorePage } from '#modules/store-hub/store-page';
import { isOneOf } from '#shared/lib/records';
import { draftEvents, drafts } from './drafts';
import { drawEventList, EVENT_TABS, eventListEvents, loadTab, openTab } from './event-list';
import { eventRowEvents } from './event-row';
import { drawOneEvent, oneEventEvents, place } from './one-event';
import { eventsChanged, loadEvents } from './shop-events';

/** The events of the shop as a list; one of them when the address names it, and "new" to create another. */
export const eventsPage: StorePage = {
  draw: (visit) => (visit.params.id ? drawOneEvent(visit, visit.params.id) : drawEventList(visit)),
  on: [eventListEvents, eventRowEvents, draftEvents, oneEventEvents],
  load: (visit) => !visit.params.id && Promise.all([loadEvents(visit), loadTab(visit)]),
  update(visit) {
    const { id = '', tab } = visit.params;
    const hasLeft = place(visit).id !== '' && !id;
    place(visit).id = id ?? '';
    if (!id && isOneOf(EVENT_TABS, tab)) openTab(visit, tab);
    if (!hasLeft) return;
    // Whatever was done there, the list shows it.
    drafts(visit).list = null;
    return eventsChanged(visit);
  },
};
