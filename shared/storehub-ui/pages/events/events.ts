import { isOneOf } from '#shared/lib/records';
import type { HubPage, HubVisit } from '#shared/storehub-ui/hub-page';
import { kept } from '#shared/ui/page-module/kept';
import { draftEvents, drafts } from './drafts';
import { drawEventList, EVENT_TABS, eventListEvents, loadTab, openTab } from './event-list';
import { eventRowEvents } from './event-row';
import { drawOneEvent, oneEventEvents } from './one-event';
import { eventsChanged, loadEvents } from './shop-events';

/** The event that the address named last, or "". */
const place = kept((_: HubVisit) => ({ id: '' }));

/** The events of the shop as a list; one of them when the address names it, and "new" to create another. */
export const eventsPage = {
  draw: (visit) => (visit.params.id ? drawOneEvent(visit, visit.params.id) : drawEventList(visit)),
  on: [eventListEvents, eventRowEvents, draftEvents, oneEventEvents],
  load(visit) {
    const { id } = visit.params;
    place(visit).id = id ?? '';
    return Promise.all([loadEvents(visit), !id && loadTab(visit)]);
  },
  follow(visit) {
    const { id = '', tab } = visit.params;
    const own = place(visit);
    const hasLeft = own.id !== '' && !id;
    own.id = id ?? '';
    if (!id && isOneOf(EVENT_TABS, tab)) openTab(visit, tab);
    if (!hasLeft) return;
    // Whatever was done there, the list shows it.
    drafts(visit).list = null;
    return eventsChanged(visit);
  },
} satisfies HubPage;
