import { beforeEach, expect, test, vi } from 'vitest';
import { drawHexBackdrop } from '#shared/ui/hex-backdrop/draw-hex-backdrop';
import { animateBackdrop } from './animate-backdrop';

vi.mock('#shared/ui/hex-backdrop/draw-hex-backdrop');

/** Everything outside that the animation listens to. */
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

/** Lets the page draw frames at these moments; answers the times that the backdrop was drawn for. */
function timesDrawn(...moments: number[]): number[] {
  for (const moment of moments) {
    const frame = page.frame;
    page.frame = null;
    frame?.(moment);
  }
  const times = vi.mocked(drawHexBackdrop).mock.calls.map((call) => call[3]);
  vi.mocked(drawHexBackdrop).mockClear();
  return times;
}

function canvasInBanner(style = ''): HTMLCanvasElement {
  document.body.innerHTML = `<div class="qlmr-banner" style="${style}"><canvas></canvas></div>`;
  const canvas = document.querySelector('canvas') as HTMLCanvasElement;
  Object.defineProperties(canvas, { clientWidth: { value: 300 }, clientHeight: { value: 100 } });
  const context = { canvas, scale() {} } as unknown as CanvasRenderingContext2D;
  vi.spyOn(canvas, 'getContext').mockReturnValue(context as never);
  return canvas;
}

beforeEach(() => {
  page.lessMotion.matches = false;
  page.frame = null;
  vi.mocked(drawHexBackdrop).mockClear();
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
      observe() {}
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

test('it moves only in view, and each run begins anew', () => {
  const end = animateBackdrop(canvasInBanner(), 'arena');
  expect(timesDrawn(500, 516)).toEqual([0, 16]);
  page.show(false);
  expect(timesDrawn(600)).toEqual([]);
  page.show(true);
  expect(timesDrawn(900, 950)).toEqual([0, 50]);
  end();
  expect(timesDrawn(1000)).toEqual([]);
});

test('it stands still for players who prefer less motion, as soon as they do', () => {
  page.lessMotion.matches = true;
  animateBackdrop(canvasInBanner(), 'arena');
  expect(timesDrawn(500)).toEqual([4200]);
  page.resize();
  expect(timesDrawn(600)).toEqual([4200]);
  preferLessMotion(false);
  expect(timesDrawn(700, 800)).toEqual([0, 100]);
  preferLessMotion(true);
  expect(timesDrawn(900)).toEqual([4200]);
});

test('dense displays get twice the pixels at most', () => {
  vi.stubGlobal('devicePixelRatio', 3);
  const canvas = canvasInBanner();
  animateBackdrop(canvas, 'arena');
  expect([canvas.width, canvas.height]).toEqual([600, 200]);
});

test.each([
  ['--fx-accent: #112233; --ac: #445566', '#112233'],
  ['--ac: #445566', '#445566'],
  ['--ac: rebeccapurple', '#1FEAFF'],
  ['', '#1FEAFF'],
])('in a banner with the style %j the accent is %s', (style, accent) => {
  animateBackdrop(canvasInBanner(style), 'library');
  page.frame?.(0);
  expect(vi.mocked(drawHexBackdrop).mock.lastCall?.[5]).toBe(accent);
});
