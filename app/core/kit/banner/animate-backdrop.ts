import type { Pillar } from '#shared/navigation/pillars';
import { BACKDROP_PRESETS } from '#shared/ui/hex-backdrop/presets';
import { backdropStage } from './backdrop-stage';
import { bannerAccent } from './banner-accent';
import { frameLoop } from './frame-loop';

/** The moment, in milliseconds, that players see who prefer less motion. */
const STILL_TIME = 4200;
/** The part of the canvas that has to be in view for it to move. */
const VISIBLE_PART = 0.02;

/** Shows a backdrop that moves while it is in view and motion is welcome. Answers the function that ends it. */
export function animateBackdrop(canvas: HTMLCanvasElement, variant: Pillar, accent?: string): () => void {
  const context = canvas.getContext('2d');
  if (!context) return () => {};
  const stage = backdropStage(context, BACKDROP_PRESETS[variant], accent ?? bannerAccent(canvas));
  const loop = frameLoop(stage.draw);
  const lessMotion = matchMedia('(prefers-reduced-motion: reduce)');
  let isVisible = true;

  const update = () => {
    if (isVisible && !lessMotion.matches) loop.start();
    else loop.stop();
    if (lessMotion.matches) stage.draw(STILL_TIME);
  };
  const sizes = new ResizeObserver(stage.resize);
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
    loop.stop();
    sizes.disconnect();
    views.disconnect();
    lessMotion.removeEventListener('change', update);
  };
}
