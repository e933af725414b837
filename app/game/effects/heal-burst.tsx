/*
 * Animates healing as a glow, a swarm of particles and the healed amount. The heal colour from the
 * event selects the CSS colours as well as the shape, number and movement of the particles; each
 * particle's path reaches the stylesheet as custom properties.
 */
import { useState } from 'react';
import { hasOwnKey } from '#shared/lib/records';
import { HEAL_COLORS } from '#shared/profile/cosmetics';
import { styleVariables } from '../../core/kit/style-variables';
import { shownAmount } from './effect-data';
import { HEAL_PARTICLES } from './heal-particles';
import { type EffectProps, TimedEffect } from './timed-effect';
import './heal-burst.css';

export function HealBurst({ event: { data }, onComplete }: EffectProps) {
  // The colour comes from event data, so it is checked against the known ones before it is used as
  // a key in both tables and in the class name.
  const healColor = hasOwnKey(HEAL_COLORS, data.healColor) ? data.healColor : 'green';
  const { cssColor, glowColor } = HEAL_COLORS[healColor];
  const { count, outline, fly } = HEAL_PARTICLES[healColor];
  // Most paths are random, so they are drawn once and kept; otherwise each render would send the
  // particles elsewhere.
  const [flights] = useState(() => Array.from({ length: count }, (_, index) => fly(index)));
  return (
    <TimedEffect
      lifetime={1800}
      onComplete={onComplete}
      className={`qlmr-heal-burst qlmr-heal-burst--${healColor}`}
      style={styleVariables({ '--color': cssColor, '--glow': glowColor })}
    >
      <span className="qlmr-heal-burst__glow" />
      {flights.map((flight) => (
        <svg
          key={flight['--delay']}
          className="qlmr-heal-burst__particle"
          aria-hidden="true"
          viewBox="0 0 24 24"
          style={styleVariables(flight)}
        >
          <path d={outline} />
        </svg>
      ))}
      <strong className="qlmr-vfx__text qlmr-heal-burst__amount">+{shownAmount(data.amount)}</strong>
    </TimedEffect>
  );
}
