import { install } from '../e2e/application';
import { follow, signIn } from '../e2e/pages';
import { fillLongChat } from '../service/testing/long-chat';
import { watchFrames } from './frames';
import type { Measurement } from './measurement';

const MESSAGES = 10_000;
/** In a quick swipe. */
const PIXELS_PER_FRAME = 150;
const FRAMES = 150;

export const longChat: Measurement = {
  name: `Reading back in a chat of ${MESSAGES} messages`,
  aims: { 'longest frame': { atMost: 50, unit: 'ms' } },

  async prepare(service) {
    const id = fillLongChat(service, MESSAGES);
    const { page } = await install(service.origin).start();
    await signIn(page, 'JuniperVale');
    await follow(page, `/social/chats/${id}`);
    const box = page.getByRole('region', { name: 'Messages' });
    await box.waitFor();

    return async () => {
      const longestFrame = await watchFrames(page);
      // Each round reads on from where the last one has stopped, while older messages come.
      await box.evaluate(
        async (element, { frames, pixels }) => {
          for (let frame = 0; frame < frames; frame++) {
            element.scrollBy({ top: -pixels, behavior: 'instant' });
            await new Promise(requestAnimationFrame);
          }
        },
        { frames: FRAMES, pixels: PIXELS_PER_FRAME },
      );
      return { 'longest frame': await longestFrame() };
    };
  },
};
