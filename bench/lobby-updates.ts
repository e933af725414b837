import type { Page } from 'playwright-core';
import { install } from '../e2e/application';
import { signIn, visit } from '../e2e/pages';
import type { Measurement } from './measurement';

declare global {
  interface Window {
    /** Called when the service tells how the lobby is now. */
    onLobbyState?: () => void;
  }
}

/** Lets the page tell when such a message arrives, before the client has read it. */
async function noticeLobbyStates(page: Page): Promise<void> {
  await page.addInitScript(() => {
    const PlainSocket = window.WebSocket;
    window.WebSocket = class extends PlainSocket {
      constructor(...values: ConstructorParameters<typeof PlainSocket>) {
        super(...values);
        this.addEventListener('message', ({ data }) => {
          if (String(data).includes('lobby_state_update')) window.onLobbyState?.();
        });
      }
    };
  });
  await page.reload();
}

export const lobbyUpdates: Measurement = {
  name: 'A lobby’s news on the screen',
  aims: { 'after its arrival': { atMost: 2, unit: 'frames' } },

  async prepare(service) {
    const { page } = await install(service.origin).start();
    await noticeLobbyStates(page);
    await signIn(page, 'JuniperVale');
    await visit(page, '/lobbies?tab=create', 'Lobbies');
    await page.getByRole('button', { name: 'Create Lobby' }).click();
    const ready = page.getByRole('button', { name: /Ready/ });
    await ready.waitFor();

    return async () => {
      const frames = await ready.evaluate(
        (button) =>
          new Promise<number>((resolve) => {
            const before = button.textContent;
            window.onLobbyState = () => {
              let frames = 0;
              requestAnimationFrame(function look() {
                frames += 1;
                if (button.textContent === before) requestAnimationFrame(look);
                else resolve(frames);
              });
            };
            if (button instanceof HTMLElement) button.click();
          }),
      );
      return { 'after its arrival': frames };
    };
  },
};
