import { normalizeAdSlide, normalizeRotation, type SlideDepth } from '#shared/displays/model/ad-rotation';
import { html } from '#shared/lib/markup';
import { finiteOrNull, roundTo } from '#shared/lib/numbers';
import { isRecord } from '#shared/lib/records';

/** The widths of frames are given for a display of this height. */
const FULL_HEIGHT = 1080;

const DEPTHS: Readonly<Record<SlideDepth, { shadow: string; fade: number }>> = {
  none: { shadow: 'none', fade: 0 },
  soft: { shadow: '0 8px 32px rgb(0 0 0 / 45%)', fade: 12 },
  deep: { shadow: '0 16px 64px rgb(0 0 0 / 65%)', fade: 24 },
};

export interface AdSlideOptions {
  /** The height in pixels of the element that the slide fills. */
  height?: number;
}

/** Draws an ad with its frame; "" without a valid picture. */
export function renderAdSlide(value: unknown, options?: AdSlideOptions): string {
  const slide = normalizeAdSlide(value);
  if (!slide) return '';
  const height = finiteOrNull(options?.height) ?? 0;
  const scaled = (pixels: number) =>
    `${roundTo((pixels * (height > 0 ? height : FULL_HEIGHT)) / FULL_HEIGHT, 2)}px`;
  const { url, borderColor, borderWidth, fit } = slide;
  const { shadow, fade } = DEPTHS[slide.depth];
  return html`<div class="sd-adf" style="background:${borderColor};padding:${scaled(borderWidth)}"><div class="sd-adf-in" style="background:${borderColor};box-shadow:${shadow}"><img class="sd-adf-img" style="object-fit:${fit}" src="${url}" alt="">${
    fade > 0 &&
    html`<div class="sd-adf-fade" style="box-shadow:inset 0 0 ${scaled(fade)} rgb(0 0 0 / 60%)"></div>`
  }</div></div>`.toString();
}

/**
 * Returns which slide of the rotation is shown at this time, or nothing between two runs. The host of the TV provides
 * this function.
 */
export type RotationPhase = (now: number, everySec: number, eachSec: number, slideCount: number) => unknown;

export interface AdLayerState {
  active: boolean;
  index: number;
  html: string;
}

/** The full-screen ad that is shown at this time, if any. */
export function adLayerState(
  model: unknown,
  now: number,
  height?: number,
  rotationPhase?: RotationPhase,
): AdLayerState {
  const off = { active: false, index: 0, html: '' };
  const rotation = normalizeRotation(isRecord(model) ? model.rotation : null);
  if (!rotation || !rotationPhase) return off;
  const { everySec, eachSec, slides } = rotation;
  const phase = rotationPhase(now, everySec, eachSec, slides.length);
  if (!isRecord(phase) || phase.inAds !== true) return off;
  const index = finiteOrNull(phase.slideIndex) ?? -1;
  const slide = slides[index];
  return slide ? { active: true, index, html: renderAdSlide(slide, { height }) } : off;
}
