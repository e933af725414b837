import { tell } from './link';

const REST_MS = 200;

/** No event of the browser tells the window layer of these. */
export function reportWindowState(): void {
  const fullscreen = matchMedia('(display-mode: fullscreen)');
  fullscreen.addEventListener('change', () => tell('fullscreen-changed', fullscreen.matches));

  let rest: number | undefined;
  addEventListener('resize', () => {
    clearTimeout(rest);
    rest = setTimeout(() => tell('resized', { width: innerWidth, height: innerHeight }), REST_MS);
  });
}
