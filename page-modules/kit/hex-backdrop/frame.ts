/** The canvas at one moment, for everything that draws on it. */
export interface Frame {
  context: OffscreenCanvasRenderingContext2D;
  width: number;
  height: number;
  /** Milliseconds since the start, at the preset's pace. */
  clock: number;
  accent: string;
}
