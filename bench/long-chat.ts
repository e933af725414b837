/*
 * Measures the longest frame while a player scrolls back through a long chat. The service holds
 * the messages before the client starts, and all rounds share one page.
 */
import { install } from '../e2e/application';
import { follow, signIn } from '../e2e/pages';
import { fillLongChat } from '../service/testing/long-chat';
import type { Measurement } from './measurement';
import { swipe } from './swipe';

const MESSAGES = 10_000;

export const longChat: Measurement = {
  name: `Reading back in a chat of ${MESSAGES} messages`,
  aims: { 'longest frame': { atMost: 50, unit: 'ms' } },

  async prepare(service) {
    // The chat exists before the sign-in, and its id is needed for the path below.
    const id = fillLongChat(service, MESSAGES);
    const { page } = await install(service.origin).start();
    await signIn(page, 'JuniperVale');
    await follow(page, `/social/chats/${id}`);
    const box = page.getByRole('region', { name: 'Messages' });
    await box.waitFor();

    // Each round reads on from where the last one has stopped, while older messages come.
    return async () => ({ 'longest frame': await swipe(box, 'back') });
  },
};
