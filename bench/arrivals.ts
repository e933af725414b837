import type { Locator, Page } from 'playwright-core';
import { patience } from '../e2e/patience.mjs';

declare global {
  interface Window {
    /** Called when the awaited message arrives, before the client has read it. */
    onArrival?: () => void;
  }
}

/** Reloads the page with a hook that calls `onArrival` whenever the service sends a message containing `name`. */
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

/** Counts the frames between the arrival of the message caused by `act` and the change of the element's text. */
export async function framesToChange(element: Locator, act: () => Promise<void>): Promise<number> {
  const change = await element.evaluateHandle((element, limit) => {
    const before = element.textContent;
    const frames = new Promise<number>((resolve, reject) => {
      setTimeout(() => reject(new Error(`The text is still "${before}"`)), limit);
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
