import { clamp } from '#shared/lib/numbers';

export interface Size {
  width: number;
  height: number;
}

export interface Point {
  x: number;
  y: number;
}

/** A section of a picture, in pixels of the picture. */
export interface SourceRect {
  sx: number;
  sy: number;
  sw: number;
  sh: number;
}

/** The maximum scale, relative to the smallest one (`minScale`). */
const MAX_ZOOM = 4;

/** The smallest scale at which a picture covers the whole stage. */
export function minScale(width: number, height: number, stageWidth: number, stageHeight: number): number {
  return Math.max(stageWidth / width, stageHeight / height);
}

/** Moves the picture's top left corner as little as needed for the picture to cover the stage. */
export function clampPos(
  x: number,
  y: number,
  width: number,
  height: number,
  scale: number,
  stageWidth: number,
  stageHeight: number,
): Point {
  return {
    x: Math.min(0, Math.max(stageWidth - width * scale, x)),
    y: Math.min(0, Math.max(stageHeight - height * scale, y)),
  };
}

/** The section of a picture that the stage shows. */
export function sourceRect(
  x: number,
  y: number,
  scale: number,
  stageWidth: number,
  stageHeight: number,
): SourceRect {
  return { sx: (0 - x) / scale, sy: (0 - y) / scale, sw: stageWidth / scale, sh: stageHeight / scale };
}

/** Position and scale of a picture behind the stage, which shows the section to keep. */
export class Framing {
  readonly picture: Size;
  readonly stage: Size;
  readonly #least: number;
  /** The picture's top left corner, relative to the stage's. */
  position: Point = { x: 0, y: 0 };
  scale = 1;

  constructor(picture: Size, stage: Size) {
    this.picture = picture;
    this.stage = stage;
    this.#least = minScale(picture.width, picture.height, stage.width, stage.height);
    this.reset();
  }

  /** Shows as much of the picture as possible, centred. */
  reset(): void {
    const { picture, stage } = this;
    this.scale = this.#least;
    this.moveTo({
      x: (stage.width - picture.width * this.scale) / 2,
      y: (stage.height - picture.height * this.scale) / 2,
    });
  }

  moveTo({ x, y }: Point): void {
    const { picture, stage, scale } = this;
    this.position = clampPos(x, y, picture.width, picture.height, scale, stage.width, stage.height);
  }

  /** Scales the picture around a point of the stage. */
  zoomTo(wanted: number, about: Point = this.middle): void {
    const { position, scale } = this;
    this.scale = clamp(wanted, this.#least, this.#least * MAX_ZOOM);
    const growth = this.scale / scale;
    this.moveTo({
      x: about.x - (about.x - position.x) * growth,
      y: about.y - (about.y - position.y) * growth,
    });
  }

  get middle(): Point {
    return { x: this.stage.width / 2, y: this.stage.height / 2 };
  }

  /** The zoom in percent: 0 is the smallest scale, 100 the largest. */
  get zoom(): number {
    return Math.round(((this.scale / this.#least - 1) / (MAX_ZOOM - 1)) * 100);
  }

  set zoom(percent: number) {
    this.zoomTo(this.#least * (1 + (clamp(percent, 0, 100) / 100) * (MAX_ZOOM - 1)));
  }

  get shown(): SourceRect {
    const { position, scale, stage } = this;
    return sourceRect(position.x, position.y, scale, stage.width, stage.height);
  }
}
