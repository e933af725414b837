import type { Locator, Page } from 'playwright-core';
import { patience } from '../e2e/patience.mjs';

declare global {
  interface Window {
    /** Called when the awaited message arrives, before the client has read it. */
    onArrival?: () => void;
  }
}

/** Loads the page anew, so that it notices when the service sends something with this name. */
export async function noticeArrivals(page: Page, name: string): Promise<void> {
  await page.addInitScript((name) => {
    const PlainSocket = window.WebSocket;
    window.WebSocket = class extends PlainSocket {
      constructor(...values: ConstructorParameters<typeof PlainSocket>) {
        super(...values);
        this.addEventListener('message', ({ data }) => {
          if (String(data).includes(name)) window.onArrival?.();
        });
      }
    };
  }, name);
  await page.reload();
}

/** How many frames pass from the arrival of what the action brings about until the element reads differently. */
export async function framesToChange(element: Locator, act: () => Promise<void>): Promise<number> {
  const change = await element.evaluateHandle((element, limit) => {
    const before = element.textContent;
    const frames = new Promise<number>((resolve, reject) => {
      setTimeout(() => reject(new Error(`It still reads "${before}"`)), limit);
      window.onArrival = () => {
        window.onArrival = undefined;
        let frames = 0;
        requestAnimationFrame(function look() {
          frames += 1;
          if (element.textContent === before) requestAnimationFrame(look);
          else resolve(frames);
        });
      };
    });
    return { frames };
  }, patience());
  await act();
  return change.evaluate(({ frames }) => frames);
}
