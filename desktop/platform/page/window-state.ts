import { tell } from './link';

const REST_MS = 200;

/** Reports changes for which the browser's debugging protocol has no events. */
export function reportWindowState(): void {
  const paints = new PerformanceObserver(() => {
    paints.disconnect();
    tell('painted');
  });
  paints.observe({ type: 'paint', buffered: true });

  const fullscreen = matchMedia('(display-mode: fullscreen)');
  fullscreen.addEventListener('change', () => tell('fullscreen-changed'));

  // While the user is resizing the window, only report the final size.
  let rest: ReturnType<typeof setTimeout> | undefined;
  addEventListener('resize', () => {
    clearTimeout(rest);
    rest = setTimeout(tell, REST_MS, 'resized');
  });
}
