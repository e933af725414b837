import { CYAN, GOLD, MAGENTA } from './colors';
import type { BackdropPreset } from './presets';

export interface HexOrb {
  x: number;
  y: number;
  /** Pixels per frame. */
  dx: number;
  dy: number;
  r: number;
  hue: string;
}

export interface HexEmber {
  x: number;
  y: number;
  /** From 1 (new) to 0 (burnt out). */
  life: number;
  /** Pixels per frame, upwards. */
  speed: number;
  hue: string;
  spark: boolean;
}

/** The particles. Each drawn frame moves them by one step. */
export interface BackdropState {
  orbs: HexOrb[];
  embers: HexEmber[];
}

const MIN_EMBERS = 10;
/** Pixels of canvas width per ember, at density 1. */
const EMBER_SPACING = 34;
const EMBER_MARGIN = 10;

export function seedHexBackdrop(
  width: number,
  height: number,
  preset: BackdropPreset,
  accent: string,
): BackdropState {
  const emberCount = Math.max(MIN_EMBERS, Math.round((width / EMBER_SPACING) * preset.embers));
  return {
    orbs: particles(preset.orbs, [accent, MAGENTA, CYAN, GOLD], (hue) => ({
      x: Math.random() * width,
      y: Math.random() * height,
      dx: (Math.random() - 0.5) * 0.12 * preset.speed,
      dy: (Math.random() - 0.5) * 0.09 * preset.speed,
      r: 130 + Math.random() * 110,
      hue,
    })),
    embers: particles(emberCount, [GOLD, MAGENTA, accent], (hue) => ({
      x: Math.random() * width,
      y: Math.random() * height,
      life: Math.random(),
      speed: (0.18 + Math.random() * 0.7) * preset.emberSpeed,
      hue,
      spark: Math.random() < 1 / 7,
    })),
  };
}

/** Assigns the colours in rotation. */
function particles<T>(count: number, hues: readonly string[], create: (hue: string) => T): T[] {
  return Array.from({ length: count }, (_, index) => create(hues[index % hues.length] ?? ''));
}

export function driftOrb(orb: HexOrb, width: number, height: number): void {
  orb.x = wrapped(orb.x + orb.dx, width, orb.r);
  orb.y = wrapped(orb.y + orb.dy, height, orb.r);
}

/** A particle that has left the canvas on one side enters again on the opposite one. */
function wrapped(position: number, size: number, radius: number): number {
  if (position < -radius) return size + radius;
  return position > size + radius ? -radius : position;
}

export function raiseEmber(ember: HexEmber, width: number, height: number, timeMs: number): void {
  ember.y -= ember.speed;
  ember.x += 0.3 * Math.sin(0.02 * (ember.y + 0.02 * timeMs));
  ember.life -= 0.003;
  if (ember.life > 0 && ember.y >= -EMBER_MARGIN) return;
  ember.y = height + EMBER_MARGIN;
  ember.x = Math.random() * width;
  ember.life = 0.5 + 0.5 * Math.random();
}
