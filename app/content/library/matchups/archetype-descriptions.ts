/*
 * Holds a short description of the play style of each archetype. The Record type makes the
 * compiler demand a text for every HeroArchetype and refuse other keys.
 */
import type { HeroArchetype } from '#shared/codex/hero-traits';

export const ARCHETYPE_DESCRIPTIONS: Readonly<Record<HeroArchetype, string>> = {
  'All-In': 'Goes for big offensive swings. High burst damage, lower defense. Wants to end the game fast.',
  'Slow Burn': 'Builds advantages over time with status effects and incremental damage. Wins by attrition.',
  'Full Board': 'Manages multiple resources and board elements. Tokens, companions, and complex setups.',
  'Buh Bye': 'Disrupts opponents with removal, evasion, and control effects. Denies enemy game plans.',
  'Iron Dial': 'Focused on survivability and defense. Outlasts opponents with healing and damage prevention.',
};
