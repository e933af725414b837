/*
 * Draws a tier letter on a coloured die, passing the size and the colour to the stylesheet as CSS
 * variables.
 */
import type { HeroTier } from '#shared/codex/hero-tiers';
import { styleVariables } from '../../core/kit/style-variables';
import { TIER_TONES } from './tier-tones';
import './tier-die.css';

interface TierDieProps {
  tier: HeroTier | null;
  /** In pixels. */
  size?: number;
}

/** A hero's tier in the shape of a die. */
export function TierDie({ tier, size = 40 }: TierDieProps) {
  // Without a tier the die shows a dash, so this text says what it means to screen readers and in
  // the tooltip.
  const label = tier ? `Tier ${tier}` : 'No tier';
  return (
    <span
      className="qlmr-tier-die"
      style={styleVariables({ '--size': `${size}px`, '--tone': tier ? TIER_TONES[tier] : 'var(--muted)' })}
      role="img"
      aria-label={label}
      title={label}
    >
      {tier ?? '—'}
    </span>
  );
}
