/*
 * Draws the panel in which a store member manages control of a screen by others, and the button
 * that opens it. The button's action flips `isOpen` in the state that `controlOf` keeps per visit
 * and screen. On opening it also starts the loads that the sections read from. Nothing waits for
 * those loads: the sections draw whatever the state holds at that moment.
 */
import { btn } from '#modules/store-hub/kit/pieces';
import { type StoreVisit, storeEvents } from '#modules/store-hub/store-page';
import type { ScreenRecord } from '#shared/api/screens';
import { html, type Markup } from '#shared/lib/markup';
import { rotationSection } from './ad-rotation';
import { choices, controlOf, loadPasses, loadSlides, loadTournaments } from './control';
import { messageSection } from './panel-message';
import { passesSection } from './passes';
import './control.css';

export const controlEvents = storeEvents()({
  actions: {
    'ctl-toggle'({ sid }: { sid: string }, visit) {
      const control = controlOf(visit, sid);
      control.isOpen = !control.isOpen;
      if (!control.isOpen) return;
      // `passes` is a string until a list has arrived, so a loaded list is shown again on
      // reopening without a request, while 'failed' leads to a new try.
      if (typeof control.passes === 'string') {
        control.passes = 'loading';
        void loadPasses(visit, sid);
      }
      void loadTournaments(visit);
      // Any value but null stops this request, 'failed' included. `loadTournaments` makes the same
      // kind of check itself.
      if (!choices(visit).slides) void loadSlides(visit);
    },
  },
});

export function controlToggle(visit: StoreVisit, sid: string): Markup {
  const { isOpen } = controlOf(visit, sid);
  const on = html`${controlEvents.action('ctl-toggle', { sid })} aria-expanded="${isOpen}"`;
  return btn('Control', { small: true, icon: 'users', on });
}

/** Settings for other people's control of a screen, its message and its ads. */
export function controlPanel(visit: StoreVisit, screen: ScreenRecord): Markup | false {
  const { id: sid } = screen;
  return (
    controlOf(visit, sid).isOpen &&
    html`
      <div class="qlmr-sh-control" data-key="control">
        ${passesSection(visit, sid)}
        ${messageSection(visit, screen)}
        ${rotationSection(visit, sid)}
      </div>`
  );
}
