import { isOneOf } from '#shared/lib/records';
import type { HubPage, HubVisit } from '#shared/storehub-ui/hub-page';
import { draftEvents, drafts } from './drafts';
import { drawEventList, EVENT_TABS, eventListEvents, loadTab, openTab } from './event-list';
import { eventRowEvents } from './event-row';
import { drawOneEvent, oneEventEvents, place } from './one-event';
import { eventsChanged, loadEvents } from './shop-events';

function rememberPlace(visit: HubVisit): void {
  const { id = '', tab } = visit.params;
  Object.assign(place(visit), id ? { id } : { id: '', tab });
}

/** The events of the shop as a list; one of them when the address names it, and "new" to create another. */
export const eventsPage = {
  draw: (visit) => (visit.params.id ? drawOneEvent(visit, visit.params.id) : drawEventList(visit)),
  on: [eventListEvents, eventRowEvents, draftEvents, oneEventEvents],
  load(visit) {
    rememberPlace(visit);
    return Promise.all([loadEvents(visit), !visit.params.id && loadTab(visit)]);
  },
  follow(visit) {
    const { id, tab } = visit.params;
    const hasLeft = place(visit).id !== '' && !id;
    rememberPlace(visit);
    if (!id && isOneOf(EVENT_TABS, tab)) openTab(visit, tab);
    if (!hasLeft) return;
    // Whatever was done there, the list shows it.
    drafts(visit).list = null;
    return eventsChanged(visit);
  },
} satisfies HubPage;
