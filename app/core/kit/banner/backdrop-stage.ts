import { drawHexBackdrop } from '#shared/ui/hex-backdrop/draw-hex-backdrop';
import { seedHexBackdrop } from '#shared/ui/hex-backdrop/particles';
import type { BackdropPreset } from '#shared/ui/hex-backdrop/presets';

const MAX_PIXEL_RATIO = 2;

/** A backdrop that fills its canvas at whatever size the page shows it. */
export function backdropStage(context: CanvasRenderingContext2D, preset: BackdropPreset, accent: string) {
  const { canvas } = context;
  let scene = fitted();
  let time = 0;

  function fitted() {
    const ratio = Math.min(devicePixelRatio || 1, MAX_PIXEL_RATIO);
    const width = Math.max(1, canvas.clientWidth);
    const height = Math.max(1, canvas.clientHeight);
    canvas.width = Math.round(width * ratio);
    canvas.height = Math.round(height * ratio);
    context.scale(ratio, ratio);
    return { width, height, particles: seedHexBackdrop(width, height, preset, accent) };
  }

  function draw(timeMs: number) {
    time = timeMs;
    drawHexBackdrop(context, scene.width, scene.height, time, preset, accent, scene.particles);
  }

  return {
    draw,
    /** A canvas is blank after a change of its size, so what it showed is drawn anew. */
    resize() {
      scene = fitted();
      draw(time);
    },
  };
}
