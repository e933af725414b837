import type { Pillar } from '#shared/navigation/pillars';
import type { BackdropMotion, BackdropScene } from './backdrop-stage';
import type { HandedCanvas } from './backdrop-worker';
import BackdropWorker from './backdrop-worker?worker&inline';
import { bannerAccent } from './banner-accent';

const MAX_PIXEL_RATIO = 2;
/** The part of the canvas that must be in view for the animation to run. */
const VISIBLE_PART = 0.02;

let worker: Worker | undefined;
/**
 * The port to the worker for each canvas. A canvas can be transferred only once, but React may remove the element and
 * insert it again.
 */
const ports = new WeakMap<HTMLCanvasElement, MessagePort>();

/** Backdrops are drawn in a worker, because 60 frames a second would block the page. */
function portTo(element: HTMLCanvasElement): MessagePort {
  const known = ports.get(element);
  if (known) return known;
  const { port1, port2: port } = new MessageChannel();
  const canvas = element.transferControlToOffscreen();
  worker ??= new BackdropWorker();
  worker.postMessage({ canvas, port } satisfies HandedCanvas, [canvas, port]);
  ports.set(element, port1);
  return port1;
}

/**
 * Draws the animated backdrop. It moves only while it is in view and the player doesn't prefer reduced motion. Returns
 * the function that stops it.
 */
export function animateBackdrop(canvas: HTMLCanvasElement, variant: Pillar, accent?: string): () => void {
  // Unit tests have no Worker.
  if (!('Worker' in window)) return () => {};
  const port = portTo(canvas);
  const lessMotion = matchMedia('(prefers-reduced-motion: reduce)');
  let isVisible = true;

  const setMotion = (motion: BackdropMotion) => port.postMessage(motion);
  const update = () => {
    if (lessMotion.matches) setMotion('still');
    else setMotion(isVisible ? 'moving' : 'out of view');
  };
  // The observer also reports the initial size. Reading it here would force a layout.
  const sizes = new ResizeObserver(() => {
    port.postMessage({
      variant,
      accent: accent ?? bannerAccent(canvas),
      width: Math.max(1, canvas.clientWidth),
      height: Math.max(1, canvas.clientHeight),
      pixelRatio: Math.min(devicePixelRatio || 1, MAX_PIXEL_RATIO),
    } satisfies BackdropScene);
  });
  const views = new IntersectionObserver(
    (entries) => {
      isVisible = entries.at(-1)?.isIntersecting ?? isVisible;
      update();
    },
    { threshold: VISIBLE_PART },
  );

  update();
  sizes.observe(canvas);
  views.observe(canvas);
  lessMotion.addEventListener('change', update);
  return () => {
    setMotion('out of view');
    sizes.disconnect();
    views.disconnect();
    lessMotion.removeEventListener('change', update);
  };
}
