import type { HeroSet } from '#shared/codex/hero-traits';
import './set-gradients.css';

/** Key in the pack → name of the set. A pack may contain further sets. */
export const HERO_SET_NAMES = {
  'season-1': 'Season 1',
  'season-2': 'Season 2',
  marvel: 'Marvel',
  'x-men': 'X-Men',
  outcasts: 'Outcasts',
  'santa-krampus': 'Santa & Krampus',
  standalone: 'Standalone',
  vanguard: 'Vanguard',
} as const satisfies Record<string, HeroSet>;

/** The backgrounds of hero cards without a picture. */
export const SET_GRADIENT_CLASSES: Readonly<Record<HeroSet, string>> = {
  'Season 1': 'qlmr-hero-set-amber',
  'Season 2': 'qlmr-hero-set-cyan',
  Marvel: 'qlmr-hero-set-red',
  'X-Men': 'qlmr-hero-set-purple',
  Outcasts: 'qlmr-hero-set-green',
  'Santa & Krampus': 'qlmr-hero-set-emerald',
  Standalone: 'qlmr-hero-set-amber',
  Vanguard: 'qlmr-hero-set-teal',
};
