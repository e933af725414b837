import type { Page } from 'playwright-core';
import { CODEX_CARD_PAGE_SIZE } from '../app/content/codex/cards/card-filters';
import { install } from '../e2e/application';
import { follow, signIn } from '../e2e/pages';
import { cards } from '../service/families/cards/cards';
import { watchFrames } from './frames';
import type { Measurement } from './measurement';

const CARDS = 5000;
/** In a quick swipe. */
const PIXELS_PER_FRAME = 150;
const FRAMES = 150;

/** Scrolls on through the cards as a player does, and from their end back to the first ones. */
function scroll(page: Page): Promise<void> {
  return page.locator('main').evaluate(
    async (screen, { frames, pixels }) => {
      if (screen.scrollTop + frames * pixels > screen.scrollHeight) screen.scrollTop = 0;
      for (let frame = 0; frame < frames; frame++) {
        screen.scrollTop += pixels;
        await new Promise(requestAnimationFrame);
      }
    },
    { frames: FRAMES, pixels: PIXELS_PER_FRAME },
  );
}

export const cardBrowser: Measurement = {
  name: `Scrolling through ${CARDS} cards in the codex`,
  aims: { 'longest frame': { atMost: 50, unit: 'ms' } },

  async prepare(service) {
    service.use(cards).print('lorcana', CARDS);
    const { page } = await install(service.origin).start();
    await signIn(page, 'JuniperVale');
    await follow(page, '/encyclopedia?game=LORCANA');
    // By its role, it would be looked for among the thousands of cards.
    const more = page.locator('.qlmr-cardlist__more [aria-disabled=false]');
    const pages = Math.ceil(CARDS / CODEX_CARD_PAGE_SIZE);
    for (let shown = 1; shown < pages; shown++) await more.click();
    await more.waitFor({ state: 'detached' });

    return async () => {
      const longestFrame = await watchFrames(page);
      await scroll(page);
      return { 'longest frame': await longestFrame() };
    };
  },
};
