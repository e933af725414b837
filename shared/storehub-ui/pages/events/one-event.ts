import { html, type Markup } from '#shared/lib/markup';
import type { StoreHubParams } from '#shared/links/store-hub-routes';
import { hubSection, unsavedWithin } from '#shared/storehub-ui/embed';
import type { HubVisit } from '#shared/storehub-ui/hub-page';
import { btn, pageHead } from '#shared/storehub-ui/kit/pieces';
import { askToLeave } from '#shared/ui/page-module/ask-before-leaving';
import { kept } from '#shared/ui/page-module/kept';
import { pageEvents } from '#shared/ui/page-module/page-events';
import { term } from '#shared/ui/page-module/term';

/** The event that the address named last, or "", and what it told of the calendar before. */
export const place = kept((_: HubVisit) => ({
  id: '',
  tab: undefined as StoreHubParams['tab'],
  /** The event that was saved there, which may stand on other days than those. */
  savedId: null as string | null,
  /** What the editor was opened with, and where it has led since by itself. */
  opened: { id: '', view: '' },
  ownMove: '',
}));

function leaveEvent(visit: HubVisit): void {
  visit.nav.setParams({ tab: place(visit).tab });
}

const on = pageEvents<HubVisit>()({
  actions: {
    'leave-event'(_, visit) {
      const leave = () => leaveEvent(visit);
      if (!askToLeave(visit, unsavedWithin(visit), leave)) leave();
    },
  },
});

export const oneEventEvents = on;

const VIEWS = ['event-edit', 'registrations'];

const placeText = ({ id, tab }: StoreHubParams) => `${id} ${tab ?? ''}`;

/** The editor of an event, or who signed up for it. */
export function drawOneEvent(visit: HubVisit, id: string): Markup {
  const own = place(visit);
  const isNew = id === 'new';
  const view = visit.params.tab === 'registrations' && !isNew ? 'registrations' : 'event-edit';
  const title = isNew ? term('createEvent') : view === 'registrations' ? 'Registrations' : 'Edit event';
  // Where it leads by itself it stays open.
  if (own.ownMove !== placeText(visit.params)) Object.assign(own, { opened: { id, view }, ownMove: '' });
  const { opened } = own;
  return html`
    <div data-key="back">${btn('← Events', { small: true, on: on.action('leave-event') })}</div>
    ${pageHead(title)}
    ${hubSection(visit, {
      tab: 'events',
      view: opened.view,
      id: opened.id === 'new' ? null : opened.id,
      views: VIEWS,
      initial: {},
      unavailable: {
        text: 'The event editor couldn’t start. Try again.',
        toast: "The event editor couldn't start.",
      },
      navigate(tab, view, moved) {
        if (!visit.alive() || tab !== 'events') return;
        const next = { id: moved?.id || 'new', ...(view === 'registrations' && { tab: view }) };
        own.ownMove = placeText(next);
        visit.nav.setParams(next);
      },
      announce: (text) => visit.toast('ok', text),
      onLeave(_tab, _view, { id }) {
        if (!visit.alive()) return;
        place(visit).savedId = id ?? null;
        leaveEvent(visit);
      },
    })}`;
}
