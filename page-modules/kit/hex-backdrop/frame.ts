/** The state of the canvas that all drawing functions of one frame share. */
export interface Frame {
  context: OffscreenCanvasRenderingContext2D;
  width: number;
  height: number;
  /** Milliseconds since the start, multiplied by the preset's speed. */
  clock: number;
  accent: string;
}
