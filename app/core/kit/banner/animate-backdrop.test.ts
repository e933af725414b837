/*
 * Tests the backdrop animation from the page's call to the draw function, with the worker's code
 * running in the same page. The stubs deliver every message at once, and the page object holds the
 * pending frame and the observers' callbacks, so a test decides when time passes, the size changes
 * or the banner leaves the view. What was drawn is read from the mocked draw function.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { drawHexBackdrop } from '#modules/kit/hex-backdrop/draw-hex-backdrop';
import { animateBackdrop } from './animate-backdrop';
import './backdrop-worker';

vi.mock('#modules/kit/hex-backdrop/draw-hex-backdrop');
// There is no Worker in this environment, so the worker's code runs in the page.
vi.mock('./backdrop-worker?worker&inline', () => ({
  default: class {
    postMessage(data: object) {
      // The event is dispatched synchronously, so the port has its handler before the page posts
      // the first motion.
      dispatchEvent(new MessageEvent('message', { data }));
    }
  },
}));

/** The browser features that the animation uses. */
const page = {
  lessMotion: Object.assign(new EventTarget(), { matches: false }),
  resize: () => {},
  show: (_isIntersecting: boolean) => {},
  frame: null as FrameRequestCallback | null,
};

function preferLessMotion(matches: boolean) {
  page.lessMotion.matches = matches;
  page.lessMotion.dispatchEvent(new Event('change'));
}

/** Runs one animation frame at each of these times. Returns the times for which the backdrop was drawn. */
function timesDrawn(...moments: number[]): number[] {
  for (const moment of moments) {
    const frame = page.frame;
    // Cleared before the call, because the loop requests its next frame inside it. Clearing
    // afterwards would lose that request.
    page.frame = null;
    frame?.(moment);
  }
  // The fourth argument of the draw function is the time.
  const times = vi.mocked(drawHexBackdrop).mock.calls.map((call) => call[3]);
  vi.mocked(drawHexBackdrop).mockClear();
  return times;
}

/** Stands in for the canvas of the worker. Its size is in device pixels. */
const surface = { width: 0, height: 0, getContext: () => ({ canvas: surface, scale() {} }) };

function canvasInBanner(style = ''): HTMLCanvasElement {
  document.body.innerHTML = `<div class="qlmr-banner" style="${style}"><canvas></canvas></div>`;
  const canvas = document.querySelector('canvas') as HTMLCanvasElement;
  Object.defineProperties(canvas, { clientWidth: { value: 300 }, clientHeight: { value: 100 } });
  return Object.assign(canvas, { transferControlToOffscreen: vi.fn(() => surface) });
}

beforeEach(() => {
  // Only has to exist: without it animateBackdrop returns before it draws. The worker itself comes
  // from the mocked import.
  vi.stubGlobal('Worker', class {});
  page.lessMotion.matches = false;
  page.frame = null;
  vi.mocked(drawHexBackdrop).mockClear();
  vi.stubGlobal(
    'MessageChannel',
    class {
      port2 = { onmessage(_: object) {} };
      /**
       * Looks up the handler on each message, since the worker's code replaces the empty one
       * later.
       */
      port1 = { postMessage: (data: unknown) => this.port2.onmessage({ data }) };
    },
  );
  vi.stubGlobal('matchMedia', () => page.lessMotion);
  vi.stubGlobal('requestAnimationFrame', (frame: FrameRequestCallback) => {
    page.frame = frame;
    return 1;
  });
  vi.stubGlobal('cancelAnimationFrame', () => {
    page.frame = null;
  });
  vi.stubGlobal(
    'ResizeObserver',
    class {
      constructor(resize: () => void) {
        page.resize = resize;
      }
      observe() {
        // Like the browser, reports the initial size once observing starts. This is what sends the
        // first scene.
        page.resize();
      }
      disconnect() {}
    },
  );
  vi.stubGlobal(
    'IntersectionObserver',
    class {
      constructor(report: (entries: { isIntersecting: boolean }[]) => void) {
        page.show = (isIntersecting) => report([{ isIntersecting }]);
      }
      observe() {}
      disconnect() {}
    },
  );
});

test('the backdrop only moves while it is in view, and each run starts at 0', () => {
  const canvas = canvasInBanner();
  const end = animateBackdrop(canvas, 'arena');
  // The first 0 is drawn when the scene arrives. The frame at 500 then starts the clock, so 516
  // gives 16.
  expect(timesDrawn(500, 516)).toEqual([0, 0, 16]);
  page.show(false);
  expect(timesDrawn(600)).toEqual([]);
  page.show(true);
  expect(timesDrawn(900, 950)).toEqual([0, 50]);
  end();
  expect(timesDrawn(1000)).toEqual([]);

  const endAgain = animateBackdrop(canvas, 'arena');
  // The stage is reused and first redraws its last time, 50, for the new scene. Only the two
  // frames after that belong to the new run.
  expect(timesDrawn(2000, 2016).slice(-2)).toEqual([0, 16]);
  expect(canvas.transferControlToOffscreen).toHaveBeenCalledOnce();
  endAgain();
});

test('the backdrop stands still while the player prefers reduced motion', () => {
  page.lessMotion.matches = true;
  animateBackdrop(canvasInBanner(), 'arena');
  // Drawn once: the still motion arrives before there is a scene, so only the scene's arrival
  // draws.
  expect(timesDrawn(500)).toEqual([4200]);
  page.resize();
  expect(timesDrawn(600)).toEqual([4200]);
  preferLessMotion(false);
  expect(timesDrawn(700, 800)).toEqual([0, 100]);
  preferLessMotion(true);
  expect(timesDrawn(900)).toEqual([4200]);
});

test('the canvas has at most two device pixels for each CSS pixel', () => {
  vi.stubGlobal('devicePixelRatio', 3);
  animateBackdrop(canvasInBanner(), 'arena');
  // The ratio 3 is capped at 2, so 300 by 100 CSS pixels become 600 by 200.
  expect([surface.width, surface.height]).toEqual([600, 200]);
});

test.each([
  ['--fx-accent: #112233; --ac: #445566', '#112233'],
  ['--ac: #445566', '#445566'],
  ['--ac: rebeccapurple', '#1FEAFF'],
  ['', '#1FEAFF'],
])('in a banner with the style %j the accent of the backdrop is %s', (style, accent) => {
  animateBackdrop(canvasInBanner(style), 'library');
  expect(vi.mocked(drawHexBackdrop).mock.lastCall?.[5]).toBe(accent);
});
