/*
 * Flashes the name of an ability, preceded by the hero's name if there is one. Both come from
 * event data and are shortened by `shownText`; a missing ability name becomes "Ability".
 */
import { shownText } from './effect-data';
import { type EffectProps, TimedEffect } from './timed-effect';
import './ability-flash.css';

export function AbilityFlash({ event: { data }, onComplete }: EffectProps) {
  // Empty if the event has no usable name; the hero's line is then left out.
  const heroName = shownText(data.characterName);
  return (
    <TimedEffect lifetime={1500} onComplete={onComplete} className="qlmr-ability-flash">
      <div className="qlmr-ability-flash__text">
        {heroName && <span className="qlmr-vfx__text qlmr-ability-flash__hero">{heroName}</span>}
        <strong className="qlmr-vfx__text qlmr-ability-flash__ability">
          {shownText(data.abilityName) || 'Ability'}
        </strong>
      </div>
    </TimedEffect>
  );
}
