import { drawHexBackdrop } from '#modules/kit/hex-backdrop/draw-hex-backdrop';
import { type BackdropState, seedHexBackdrop } from '#modules/kit/hex-backdrop/particles';
import { BACKDROP_PRESETS, type BackdropPreset } from '#modules/kit/hex-backdrop/presets';
import type { Pillar } from '#shared/navigation/pillars';
import { frameLoop } from './frame-loop';

/** The frame that is shown to players who prefer reduced motion, in milliseconds from the start of the animation. */
const STILL_TIME = 4200;

export interface BackdropScene {
  variant: Pillar;
  accent: string;
  /** In CSS pixels. */
  width: number;
  height: number;
  pixelRatio: number;
}

export type BackdropMotion = 'moving' | 'still' | 'out of view';

/** Draws a backdrop on the canvas of the worker. The page sets its scene and its motion. */
export function backdropStage(context: OffscreenCanvasRenderingContext2D) {
  const { canvas } = context;
  let scene: (BackdropScene & { preset: BackdropPreset; particles: BackdropState }) | undefined;
  let motion: BackdropMotion = 'out of view';
  let time = 0;
  const loop = frameLoop(draw);

  function draw(timeMs: number) {
    time = timeMs;
    if (!scene) return;
    const { width, height, preset, accent, particles } = scene;
    drawHexBackdrop(context, width, height, time, preset, accent, particles);
  }

  return {
    setScene(next: BackdropScene) {
      const { variant, accent, width, height, pixelRatio } = next;
      const preset = BACKDROP_PRESETS[variant];
      scene = { ...next, preset, particles: seedHexBackdrop(width, height, preset, accent) };
      canvas.width = Math.round(width * pixelRatio);
      canvas.height = Math.round(height * pixelRatio);
      context.scale(pixelRatio, pixelRatio);
      // Changing the size of a canvas clears it.
      draw(motion === 'still' ? STILL_TIME : time);
    },
    setMotion(next: BackdropMotion) {
      motion = next;
      if (motion === 'moving') loop.start();
      else loop.stop();
      if (motion === 'still') draw(STILL_TIME);
    },
  };
}
