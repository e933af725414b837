/*
 * Tests `WindowFrame` against a fake browser that applies changes late and refuses the exact size
 * of the screen. The fake answers protocol commands by name from a table, and keeps the window's
 * bounds and the overridden viewport in variables that the tests read through `shown`. Real timers
 * run, so each test takes at least one of `WindowFrame`'s check intervals.
 */
import { expect, test } from 'vitest';
import type { Page } from './page';
import type { Bounds, WindowState } from './protocol';
import { WindowFrame } from './window-frame';

const SCREEN = { width: 1920, height: 1080 };

/** A fake browser on X11: it reports changed bounds only after the window manager has applied them. */
function windowOnX11(windowState: WindowState, limits = {}) {
  let bounds: Bounds = { left: 0, top: 0, width: 800, height: 600, windowState };
  let viewport: { width: number; height: number } | null = null;
  const states: WindowState[] = [];
  const answers: Record<string, (params: never) => unknown> = {
    'Browser.getWindowForTarget': () => ({ windowId: 1, bounds }),
    'Browser.setWindowBounds': ({ bounds: wanted }: { bounds: Partial<Bounds> }) => {
      // Noted when requested, not when applied, so the list shows each state command that was
      // sent.
      if (wanted.windowState) states.push(wanted.windowState);
      const isScreen = wanted.width === SCREEN.width && wanted.height === SCREEN.height;
      // A request for 1920×1080 gives 1919×1079, but 1920×1081 passes unchanged, which is the way
      // out that `WindowFrame` uses.
      const given = isScreen ? { ...wanted, width: SCREEN.width - 1, height: SCREEN.height - 1 } : wanted;
      setTimeout(() => {
        // Replaces the object instead of changing it, so that bounds already handed out keep their
        // old values.
        bounds = { ...bounds, ...given };
      }, 10);
    },
    'Emulation.getScreenInfos': () => ({
      screenInfos: [
        {
          isPrimary: true,
          devicePixelRatio: 1,
          availLeft: 0,
          availTop: 0,
          ...SCREEN,
          availWidth: SCREEN.width,
          availHeight: SCREEN.height,
        },
      ],
    }),
    'Emulation.setDeviceMetricsOverride': ({ width, height }: typeof SCREEN) => {
      viewport = { width, height };
    },
    'Page.getLayoutMetrics': () => {
      // Without an override the content is as large as the window, as if it had no title bar or
      // borders.
      const { width: clientWidth, height: clientHeight } = viewport ?? bounds;
      return { cssVisualViewport: { clientWidth, clientHeight, zoom: 1 } };
    },
  };
  const session = { send: async (method: string, params: never) => answers[method]?.(params) };
  // One session can play both roles, because the answers depend only on the method.
  const page = { id: 'page', session, browser: session } as unknown as Page;
  return { frame: new WindowFrame(page, limits), states, shown: () => ({ bounds, viewport }) };
}

test('simultaneous changes of a window are made one after the other', async () => {
  const { frame, states } = windowOnX11('normal');
  // `leave` does something only if it sees "fullscreen", and `toggle` would choose differently if
  // the window were still maximized, so the expected list needs each call to wait for the one
  // before.
  await Promise.all([frame.enter('fullscreen'), frame.leave('fullscreen'), frame.toggle('maximized')]);
  expect(states).toEqual(['fullscreen', 'normal', 'maximized']);
});

test('a maximised window is minimised without returning to its normal size first', async () => {
  const { frame, states } = windowOnX11('maximized');
  await frame.enter('minimized');
  expect(states).toEqual(['minimized']);
});

test.each([
  ['as large as the screen', SCREEN, {}],
  ['that has to fit a smaller screen', { width: 2560, height: 1440 }, { fitToScreen: true }],
])('the page of a window %s has exactly the size of the screen', async (_, wanted, limits) => {
  const { frame, shown } = windowOnX11('normal', limits);
  // The first check requests 1920×1080, the second finds 1919×1079 and switches to a higher window
  // with a fixed viewport.
  await frame.resize(wanted);
  expect(shown().viewport).toEqual(SCREEN);
});
