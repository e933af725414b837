import { openModule } from '../e2e/page-module/open-module';
import { FRAME_MS, watchFrames } from './frames';
import type { Measurement } from './measurement';

export const pageModule: Measurement = {
  name: 'Redrawing a page module with 256 players',
  aims: { 'longest frame': { atMost: 2, unit: 'frames' } },

  async prepare() {
    const page = await openModule('long-roster.ts');
    const play = page.getByRole('button', { name: 'Play' });
    // Warm-up, so that the browser has optimized the code, as on a page that has been open for a while.
    for (let round = 0; round < 20; round++) await play.dispatchEvent('click');
    return async () => {
      const longestFrame = await watchFrames(page);
      await play.dispatchEvent('click');
      return { 'longest frame': (await longestFrame()) / FRAME_MS };
    };
  },
};
