/*
 * Counts the frames from the arrival of a lobby message to the changed text of the ready button,
 * in one lobby that all rounds share.
 */
import { install } from '../e2e/application';
import { signIn, visit } from '../e2e/pages';
import { framesToChange, noticeArrivals } from './arrivals';
import type { Measurement } from './measurement';

export const lobbyUpdates: Measurement = {
  name: 'A lobby update on the screen',
  aims: { 'after its arrival': { atMost: 2, unit: 'frames' } },

  async prepare(service) {
    const { page } = await install(service.origin).start();
    // Has to precede the sign-in: it reloads the page, and sockets opened earlier lack the hook.
    await noticeArrivals(page, 'lobby_state_update');
    await signIn(page, 'JuniperVale');
    await visit(page, '/lobbies?tab=create', 'Lobbies');
    await page.getByRole('button', { name: 'Create Lobby' }).click();
    const ready = page.getByRole('button', { name: /Ready/ });
    await ready.waitFor();
    return async () => ({ 'after its arrival': await framesToChange(ready, () => ready.click()) });
  },
};
