import { clamp, finiteOrNull } from '#shared/lib/numbers';
import { isOneOf, isRecord } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import { isHexColor } from '#shared/tokens/hex-color';
import { safeMediaUrl } from './media-paths';

/** The most full-screen ads that a shop can have. */
export const MAX_AD_SLIDES = 15;
/** The time between two runs of the ads. */
export const AD_GAP_MINUTES = { min: 1, max: 60, usual: 5 };
/** How long each ad is shown. */
export const AD_SECONDS = { min: 5, max: 60, usual: 10 };

/** In pixels of a display with a height of 1080. */
export const AD_BORDER_WIDTH_MAX = 64;

/** How deep the picture appears to lie behind its frame. */
export const SLIDE_DEPTHS = ['none', 'soft', 'deep'] as const;
export type SlideDepth = (typeof SLIDE_DEPTHS)[number];
export const SLIDE_FITS = ['contain', 'cover'] as const;
export type SlideFit = (typeof SLIDE_FITS)[number];

export interface DisplaySlide {
  url: string;
  borderColor: string;
  borderWidth: number;
  depth: SlideDepth;
  fit: SlideFit;
}

/** Full-screen ads, which interrupt the screen from time to time. */
interface DisplayRotation {
  everySec: number;
  eachSec: number;
  slides: DisplaySlide[];
}

export function normalizeAdSlide(value: unknown): DisplaySlide | null {
  if (!isRecord(value)) return null;
  const url = safeMediaUrl(value.url);
  if (!url) return null;
  const color = textOf(value.borderColor);
  return {
    url,
    borderColor: isHexColor(color) ? color : '#000000',
    borderWidth: clamp(Math.round(finiteOrNull(value.borderWidth) ?? 0), 0, AD_BORDER_WIDTH_MAX),
    depth: isOneOf(SLIDE_DEPTHS, value.depth) ? value.depth : 'none',
    fit: value.fit === 'cover' ? 'cover' : 'contain',
  };
}

export function normalizeRotation(value: unknown): DisplayRotation | null {
  if (!isRecord(value)) return null;
  const everySec = finiteOrNull(value.everySec) ?? 0;
  const eachSec = finiteOrNull(value.eachSec) ?? 0;
  const given: unknown[] = Array.isArray(value.slides) ? value.slides : [];
  const slides = given.slice(0, MAX_AD_SLIDES).flatMap((slide) => normalizeAdSlide(slide) ?? []);
  return everySec > 0 && eachSec > 0 && slides.length > 0 ? { everySec, eachSec, slides } : null;
}
