/*
 * Measures the longest frame while the codex scrolls with all its cards loaded. The setup prints
 * the cards, signs in and loads page after page, so the rounds contain nothing but swipes. They
 * share one page and its scroll position.
 */
import { CODEX_CARD_PAGE_SIZE } from '../app/content/codex/cards/card-filters';
import { install } from '../e2e/application';
import { follow, signIn } from '../e2e/pages';
import { cards } from '../service/content/cards/cards';
import type { Measurement } from './measurement';
import { SWIPE_PX, swipe } from './swipe';

const CARDS = 5000;

export const cardBrowser: Measurement = {
  name: `Scrolling through ${CARDS} cards in the codex`,
  aims: { 'longest frame': { atMost: 50, unit: 'ms' } },

  async prepare(service) {
    service.use(cards).print('lorcana', CARDS);
    const { page } = await install(service.origin).start();
    await signIn(page, 'JuniperVale');
    await follow(page, '/encyclopedia?game=LORCANA');
    // Selected by class: a search by role would have to go through thousands of cards.
    const more = page.locator('.qlmr-cardlist__more [aria-disabled=false]');
    const pages = Math.ceil(CARDS / CODEX_CARD_PAGE_SIZE);
    // Starts at 1 because the first page is already there: with 100 cards per page, 5000 cards
    // would take 49 clicks. Each click waits until the button is enabled again.
    for (let shown = 1; shown < pages; shown++) await more.click();
    await more.waitFor({ state: 'detached' });

    const screen = page.locator('main');
    return async () => {
      // At the end of the list, continue from the top.
      await screen.evaluate((element, way) => {
        if (element.scrollTop + way > element.scrollHeight) element.scrollTop = 0;
      }, SWIPE_PX);
      return { 'longest frame': await swipe(screen) };
    };
  },
};
