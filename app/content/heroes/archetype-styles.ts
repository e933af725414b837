/*
 * Assigns a colour from the common hue table to each of the hero archetypes.
 */
import type { HeroArchetype } from '#shared/codex/hero-traits';
import { HUES } from './hues';

export const ARCHETYPE_STYLES: Readonly<Record<HeroArchetype, string>> = {
  'All-In': HUES.red,
  'Slow Burn': HUES.purple,
  'Full Board': HUES.cyan,
  'Buh Bye': HUES.orange,
  'Iron Dial': HUES.green,
};
