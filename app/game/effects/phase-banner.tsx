/*
 * Announces a turn phase on a coloured band. The phase name from the event is shown with spaces
 * for underscores, so `MAIN_PHASE_1` reads "MAIN PHASE 1".
 */
import type { TurnPhase } from '#shared/dice-throne/turn-phases';
import { ownValue } from '#shared/lib/records';
import { styleVariables } from '../../core/kit/style-variables';
import { shownText } from './effect-data';
import { type EffectProps, TimedEffect } from './timed-effect';
import './phase-banner.css';

/**
 * Both main phases share one colour.
 */
const PHASE_COLORS: Readonly<Record<TurnPhase, string>> = {
  UPKEEP: '#a855f7',
  INCOME: '#22c55e',
  MAIN_PHASE_1: '#3b82f6',
  OFFENSIVE_ROLL: '#ef4444',
  TARGETING: '#eab308',
  DEFENSIVE_ROLL: '#f97316',
  MAIN_PHASE_2: '#3b82f6',
  DISCARD: '#6b7280',
};
/**
 * For a phase that isn't in the table; its name is still shown, shortened by `shownText`.
 */
const OTHER_PHASE_COLOR = '#00b8cc';

export function PhaseBanner({ event: { data }, onComplete }: EffectProps) {
  return (
    <TimedEffect
      lifetime={1800}
      onComplete={onComplete}
      className="qlmr-phase-banner"
      style={styleVariables({ '--color': ownValue(PHASE_COLORS, data.phase) ?? OTHER_PHASE_COLOR })}
    >
      <div className="qlmr-phase-banner__band">
        <strong className="qlmr-vfx__text">{shownText(data.phase).replaceAll('_', ' ')}</strong>
      </div>
    </TimedEffect>
  );
}
