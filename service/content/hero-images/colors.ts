/*
 * Gives each hero a fixed palette. Bytes of a hash of the slug choose cloth, hair and skin from
 * short lists, the hero's set determines the glow, and the other materials are the same for
 * everybody.
 */
import { createHash } from 'node:crypto';
import type { HeroSet } from '#shared/codex/hero-traits';
import type { Material } from './bust';
import type { DrawnHero } from './hero-looks';

export const SET_HUES: Readonly<Record<HeroSet, number>> = {
  'Season 1': 40,
  'Season 2': 195,
  Marvel: 4,
  'X-Men': 268,
  Outcasts: 96,
  'Santa & Krampus': 155,
  Standalone: 24,
  Vanguard: 178,
};

/** Hue, saturation and lightness. */
type Color = readonly [number, number, number];

/**
 * Adding or removing an entry changes the remainder in `choose`, and so recolours many heroes.
 */
const CLOTHS = [350, 222, 150, 285, 20, 190, 258, 96].map((hue): Color => [hue, 48, 32]);
const HAIRS = [
  [28, 45, 22],
  [42, 70, 58],
  [12, 70, 36],
  [220, 12, 16],
  [210, 14, 78],
] as const;
const SKINS = [
  [26, 48, 66],
  [22, 44, 50],
  [18, 40, 34],
  [30, 56, 74],
] as const;

/** The colours of a hero's clothes, hair and skin, derived from the slug so that they never change. */
export function materialsOf({ slug, set }: DrawnHero): Readonly<Record<Material, Color>> {
  // A SHA-256 digest has 32 bytes; the defaults only satisfy the type checker.
  const [cloth = 0, hair = 0, skin = 0] = createHash('sha256').update(slug).digest();
  return {
    cloth: choose(CLOTHS, cloth),
    hair: choose(HAIRS, hair),
    skin: choose(SKINS, skin),
    trim: [44, 66, 56],
    metal: [215, 16, 56],
    dark: [230, 36, 11],
    glow: [SET_HUES[set], 100, 72],
  };
}

function choose(colors: readonly Color[], number: number): Color {
  // With the eight cloths, byte 203 gives 203 % 8 = 3, the hue 285. Black would appear only for an
  // empty list.
  return colors[number % colors.length] ?? [0, 0, 0];
}

export function hsl(hue: number, saturation: number, lightness: number): string {
  // Only the lightness is rounded, since callers scale it by fractions.
  return `hsl(${hue} ${saturation}% ${Math.round(lightness)}%)`;
}
