/*
 * Maps each tier to the CSS variable of its colour.
 */
import type { HeroTier } from '#shared/codex/hero-tiers';

export const TIER_TONES: Readonly<Record<HeroTier, string>> = {
  S: 'var(--gold)',
  A: 'var(--orange)',
  B: 'var(--magenta)',
  C: 'var(--cyan)',
  D: 'var(--chrome)',
};
