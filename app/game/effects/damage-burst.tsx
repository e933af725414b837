/*
 * Animates a hit as a comic-style starburst with a word, the damage amount and a colour for the
 * type of damage. The event data may be anything, so word, amount and type each have a fallback.
 * Random choices are made once per burst and kept in state, so a repeated render doesn't make it
 * jump.
 */
import { useState } from 'react';
import { DamageType } from '#shared/dice-throne/damage-types';
import { randomBetween } from '#shared/lib/numbers';
import { ownValue } from '#shared/lib/records';
import { styleVariables } from '../../core/kit/style-variables';
import { shownAmount, shownText } from './effect-data';
import { starburstPoints } from './starburst-points';
import { type EffectProps, TimedEffect } from './timed-effect';
import './damage-burst.css';

const DAMAGE_BURST_WORDS = ['POW!', 'BAM!', 'WHAM!', 'CRACK!', 'BOOM!'] as const;

/** Brighter than `HEALTH_LOG_DAMAGE_STYLES`, which has to be legible as text in lists. */
const DAMAGE_TYPE_COLORS: Readonly<Record<DamageType, string>> = {
  normal: '#ff3da6',
  undefendable: '#ef4444',
  collateral: '#f97316',
  pure: '#ffffff',
  ultimate: '#ffd700',
};
const POISON_COLOR = '#a855f7';

/**
 * Both outlines are the same for every burst, so they are computed once on loading. The smaller
 * star is drawn second and lies on top.
 */
const STAR = starburstPoints(100, 100, 95, 55, 12);
const SHADED_STAR = starburstPoints(100, 100, 75, 45, 12);

/**
 * Uses the given word, cut to 16 characters, and adds a missing "!": "Slash" becomes "Slash!".
 * Without a word it draws one from the list, e.g. 3.7 is rounded down to 3, which gives "CRACK!".
 */
function impactWord(given: unknown): string {
  const word = shownText(given, 16);
  if (word) return word.endsWith('!') ? word : `${word}!`;
  return DAMAGE_BURST_WORDS[Math.floor(randomBetween(0, DAMAGE_BURST_WORDS.length))] ?? 'POW!';
}

export function DamageBurst({ event: { data }, onComplete }: EffectProps) {
  // The initializer runs on the first render only; calling `impactWord` directly could change a
  // random word on each render.
  const [word] = useState(() => impactWord(data.word));
  const [place] = useState(() => ({
    '--tilt': `${randomBetween(-8, 8)}deg`,
    '--x': `${randomBetween(-80, 80)}px`,
    '--y': `${randomBetween(-40, 40)}px`,
  }));
  // Poison is recognized by its word, not by a damage type, and takes precedence over the type.
  // Since `impactWord` has already added the "!", both "POISON" and "POISON!" match, but not
  // "Poison". An unknown type gets the colour of normal damage.
  const color =
    word === 'POISON!'
      ? POISON_COLOR
      : (ownValue(DAMAGE_TYPE_COLORS, data.damageType) ?? DAMAGE_TYPE_COLORS[DamageType.NORMAL]);
  return (
    <TimedEffect
      lifetime={2200}
      onComplete={onComplete}
      className="qlmr-damage-burst"
      style={styleVariables({ '--color': color, ...place })}
    >
      <div className="qlmr-damage-burst__burst">
        <svg className="qlmr-damage-burst__star" aria-hidden="true" viewBox="0 0 200 200">
          <polygon points={STAR} />
          <polygon points={SHADED_STAR} />
        </svg>
        <strong className="qlmr-vfx__text qlmr-damage-burst__word">{word}</strong>
        <span className="qlmr-vfx__text qlmr-damage-burst__amount">{shownAmount(data.amount)}</span>
      </div>
    </TimedEffect>
  );
}
