import { tell } from './link';

const REST_MS = 200;

/** Tells of what the browser itself tells nobody. */
export function reportWindowState(): void {
  const paints = new PerformanceObserver(() => {
    paints.disconnect();
    tell('painted');
  });
  paints.observe({ type: 'paint', buffered: true });

  const fullscreen = matchMedia('(display-mode: fullscreen)');
  fullscreen.addEventListener('change', () => tell('fullscreen-changed'));

  // The user drags a window through many sizes, of which only the last one counts.
  let rest: ReturnType<typeof setTimeout> | undefined;
  addEventListener('resize', () => {
    clearTimeout(rest);
    rest = setTimeout(tell, REST_MS, 'resized');
  });
}
