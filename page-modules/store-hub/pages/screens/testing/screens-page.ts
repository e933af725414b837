/*
 * Mounts the store hub at its screens page with a fake host and adds typing and sending helpers
 * that wait until the page has settled. Tests pass only the answers that differ from the defaults.
 */
import { vi } from 'vitest';
import { type Answer, settled } from '#modules/kit/frame/testing/fake-host';
import { enterIn, sendIn } from '#modules/kit/testing/controls';
import { mountedStoreHub, sampleShop } from '#modules/store-hub/testing/mounted-store-hub';

export const SCREENS = 'GET /shops/s1/screens';
export const WINDOW = { id: 'w', name: 'Window', theme: 'neon', layout: 'A', online: true };

/** Opens the "screens" page of a shop with one TV. Needs fake timers. */
export async function screensWith(answers: Readonly<Record<string, Answer>>, params: object = {}) {
  // The given answers are spread last, so they replace defaults with the same key. The three empty
  // events in the preview are what makes a card say "Events 3".
  const hub = await mountedStoreHub(
    {
      'GET /shops/s1': sampleShop(['screens.manage']),
      [SCREENS]: { screens: [WINDOW], allowance: 8, used: 1 },
      'GET /shops/s1/display-preview?screenId=w': { events: [{}, {}, {}], announcements: [] },
      'GET /shops/s1/screens/w/schedules': { schedules: [] },
      'GET /shops/s1/display-presets': { presets: [] },
      ...answers,
    },
    { shopId: 's1', page: 'screens', params },
  );
  // The page's code is loaded on demand.
  await vi.dynamicImportSettled();
  await settled();
  return {
    ...hub,
    async type(selector: string, value: string) {
      enterIn(hub.container, selector, value);
      await settled();
    },
    async send(selector: string) {
      sendIn(hub.container, selector);
      await settled();
    },
  };
}
