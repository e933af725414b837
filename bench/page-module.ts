import { openModule } from '../e2e/page-module/open-module';
import { FRAME_MS, watchFrames } from './frames';
import type { Measurement } from './measurement';

export const pageModule: Measurement = {
  name: 'A tournament of 256 players after a round, in a page module',
  aims: { 'longest frame': { atMost: 2, unit: 'frames' } },

  async prepare() {
    const page = await openModule('long-roster.ts');
    const play = page.getByRole('button', { name: 'Play' });
    // The browser translates what runs often, and an organizer's page has been drawn often.
    for (let round = 0; round < 20; round++) await play.dispatchEvent('click');
    return async () => {
      const longestFrame = await watchFrames(page);
      await play.dispatchEvent('click');
      return { 'longest frame': (await longestFrame()) / FRAME_MS };
    };
  },
};
