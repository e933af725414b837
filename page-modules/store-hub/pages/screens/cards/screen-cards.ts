/*
 * Draws the whole list of TVs, or the state that stands in for it: a skeleton, a failure with a
 * retry button, or an invitation to add the first TV. The retry action loads the list again and
 * then lets the editor follow the screen id in the URL. Once a screen is chosen, its settings
 * panel is drawn beside the cards.
 */
import { failed } from '#modules/kit/pieces/notices';
import { empty, skeleton } from '#modules/store-hub/kit/pieces';
import { followEditor } from '#modules/store-hub/pages/screens/editor/editor';
import { pairingToggle } from '#modules/store-hub/pages/screens/pairing/pairing-card';
import { part } from '#modules/store-hub/pages/screens/part';
import { loadScreens, screenList } from '#modules/store-hub/pages/screens/screen-list';
import { type StoreVisit, storeEvents } from '#modules/store-hub/store-page';
import { html, type Markup } from '#shared/lib/markup';
import { screenCard } from './screen-card';
import { chosenScreen, whatPlays } from './what-plays';

export const cardsEvents = storeEvents()({
  actions: {
    async reload(_, visit) {
      // Set before the wait, so that a draw during the load shows the skeleton instead of the old
      // failure.
      screenList(visit).state = 'loading';
      await loadScreens(visit);
      // The URL may contain a screen id from the start, whose editor can be opened now.
      if (visit.params.id) followEditor(visit);
    },
  },
});

/** The list of TVs, with the content settings of the selected one at the side. */
export function screenCards(visit: StoreVisit): Markup {
  const { state, screens } = screenList(visit);
  if (state === 'loading') return skeleton(4);
  if (state === 'failed') {
    const reload = cardsEvents.action('reload');
    return failed('We could not load your screens.', reload, 'Try Again', { look: 'primary' });
  }
  // This check has to come after the two states above, because an empty list while loading or
  // after a failure does not mean that the shop has no screens.
  if (screens.length === 0) {
    return empty('No screens yet. Add a TV to show your events, ads and tournaments in the shop.', {
      actionHtml: pairingToggle(visit),
    });
  }
  const chosen = chosenScreen(visit);
  return html`
    <div class="qlmr-sh-screens${chosen && ' qlmr-sh-screens--split'}" data-sc="split" data-key="cards">
      <div class="qlmr-sh-screens__list">${screens.map((screen) => screenCard(visit, screen))}</div>
      ${part('panel', chosen && whatPlays(visit, chosen))}
    </div>`;
}
