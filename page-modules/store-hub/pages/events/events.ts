import type { StorePage } from '#modules/store-hub/store-page';
import { isOneOf } from '#shared/lib/records';
import { draftEvents, drafts } from './drafts';
import { drawEventList, EVENT_TABS, eventListEvents, loadTab, openTab } from './event-list';
import { eventRowEvents } from './event-row';
import { drawOneEvent, oneEventEvents, place } from './one-event';
import { eventsChanged, loadEvents } from './shop-events';

/** The shop's events as a list. The parameter `id` opens one of them, or with "new" the form for a new one. */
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
    // The editor may have changed anything: reload the list.
    drafts(visit).list = null;
    return eventsChanged(visit);
  },
};
