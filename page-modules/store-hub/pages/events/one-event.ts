import { kept } from '#modules/kit/frame/kept';
import { library } from '#modules/kit/frame/libraries';
import { pageEvents } from '#modules/kit/frame/page-events';
import { term } from '#modules/kit/frame/term';
import { hubSection, leaveEmbedded } from '#modules/store-hub/embed';
import { btn, pageHead } from '#modules/store-hub/kit/pieces';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { html, type Markup } from '#shared/lib/markup';
import type { StoreHubParams } from '#shared/links/store-hub-routes';
import { editorLink } from './editor-button';

export const place = kept(({ params }: StoreVisit) => ({
  /** Id of the last event in the URL parameters, or "". */
  id: params.id ?? '',
  /**
   * `opened` is what the editor was opened with. `ownMove` is set when the editor itself changes the URL parameters.
   */
  opened: { id: '', view: '' },
  ownMove: '',
}));

const on = pageEvents<StoreVisit>()({
  actions: {
    'leave-event': (_, visit) => leaveEmbedded(visit, () => visit.nav.setParams({})),
  },
});

export const oneEventEvents = on;

const VIEWS = ['event-edit', 'registrations'];

/** Links of the host, with those of the store hub taking precedence, so that they open within it. */
function linksWithin({ hubOptions, links: { tournamentConsole, storeHub } }: StoreVisit) {
  return {
    ...hubOptions.links,
    ...(tournamentConsole && { tournamentConsole }),
    ...(storeHub && { storeHub }),
  };
}

const placeText = ({ id, tab }: StoreHubParams) => `${id} ${tab ?? ''}`;

/** The editor of an event, or its sign-ups. */
export function drawOneEvent(visit: StoreVisit, id: string): Markup {
  const own = place(visit);
  const isNew = id === 'new';
  const view = visit.params.tab === 'registrations' && !isNew ? 'registrations' : 'event-edit';
  const title = isNew ? term('createEvent') : view === 'registrations' ? 'Registrations' : 'Edit event';
  // If the editor itself has changed the parameters, keep it mounted.
  if (own.ownMove !== placeText(visit.params)) Object.assign(own, { opened: { id, view }, ownMove: '' });
  const { opened } = own;
  if (!library('organizerHub').mountSection) {
    const href = editorLink(visit, isNew ? undefined : id);
    return html`
      <div data-key="back">${btn('← Events', { small: true, on: on.action('leave-event') })}</div>
      ${pageHead(title)}
      <p>The event editor is unavailable here. ${href && html`<a href="${href}">Open the event editor</a>`}</p>`;
  }
  return html`
    <div data-key="back">${btn('← Events', { small: true, on: on.action('leave-event') })}</div>
    ${pageHead(title)}
    ${hubSection(visit, {
      tab: 'events',
      view: opened.view,
      id: opened.id === 'new' ? null : opened.id,
      views: VIEWS,
      initial: {},
      links: linksWithin(visit),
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
      onLeave() {
        if (visit.alive()) visit.nav.setParams({});
      },
    })}`;
}
