/*
 * Turns the constraint on a lobby setting into the matching control. A locked policy shows its
 * fixed value, presets become a row of radio buttons, and a range gives a number field with
 * limits. The controls hold no value themselves: they show what the caller passes and report
 * changes through `onChange`. The timer control adds a checkbox, since 0 stands for no timer.
 */
import type { ReactNode } from 'react';
import { clamp } from '#shared/lib/numbers';
import type { ChoiceConstraint, NumberConstraint } from '#shared/lobby/setting-constraint';
import { timerLabel } from '#shared/lobby/setting-texts';
import { LOBBY_TIERS, type LobbyTierId } from '#shared/lobby/tiers';
import type { TimerUnit } from '#shared/lobby/timers';
import { RadioCardGroup } from '../../core/kit/choices/radio-card-group';
import { Icon } from '../../core/kit/icons/icon';
import { ClampedNumberInput } from './clamped-number-input';
import './setting-controls.css';

/** A setting whose value depends on the match type and can't be changed. */
export function TierLockedValue({ value, tier }: { value: ReactNode; tier: LobbyTierId }) {
  return (
    <span className="qlmr-setting__locked">
      <Icon name="lock" width={14} height={14} />
      <strong>{value}</strong>
      <span className="qlmr-setting__note">Set by {LOBBY_TIERS[tier].label}</span>
    </span>
  );
}

interface PresetChipsProps<Value> {
  label: string;
  values: readonly Value[];
  /**
   * With undefined, or a value that isn't among the presets, no button is checked.
   */
  value: Value | undefined;
  onChange: (value: Value) => void;
  format?: (value: Value) => string;
}

/**
 * The presets also serve as React keys, so `values` must not contain duplicates.
 */
export function PresetChips<Value extends string | number>({
  label,
  values,
  value,
  onChange,
  format = String,
}: PresetChipsProps<Value>) {
  return (
    <RadioCardGroup label={label} className="qlmr-setting__chips">
      {values.map((preset) => (
        // biome-ignore lint/a11y/useSemanticElements: a native radio button can't look like the other buttons.
        <button
          key={preset}
          type="button"
          role="radio"
          className="qlmr-btn qlmr-btn--sm"
          aria-checked={preset === value}
          onClick={() => onChange(preset)}
        >
          {format(preset)}
        </button>
      ))}
    </RadioCardGroup>
  );
}

interface StartValueControlProps {
  tier: LobbyTierId;
  policy: NumberConstraint;
  label: string;
  value: number;
  /**
   * Used only for a range, where the typed text may not be a number.
   */
  fallback: number;
  inputId?: string;
  onChange: (value: number) => void;
}

export function StartValueControl(props: StartValueControlProps) {
  const { tier, policy, label, value, fallback, inputId, onChange } = props;
  // Shows the value of the policy, not the `value` prop, so the two may differ without misleading
  // the player.
  if (policy.kind === 'locked') return <TierLockedValue value={policy.value} tier={tier} />;
  if (policy.kind === 'presets')
    return <PresetChips {...{ label, value, onChange }} values={policy.values} />;
  // After the two returns above, only the kind with `min` and `max` is left.
  const { min, max } = policy;
  return <ClampedNumberInput id={inputId} ariaLabel={label} {...{ value, min, max, fallback, onChange }} />;
}

interface PresetOrLockedControlProps<Value> {
  tier: LobbyTierId;
  policy: ChoiceConstraint<Value>;
  label: string;
  value: Value;
  display: (value: Value) => string;
  onChange: (value: Value) => void;
}

/**
 * `chips` collects the label, the value and the callback, which go to `PresetChips` unchanged.
 * `display` formats both the locked value and the presets, so a value reads the same in either
 * form.
 */
export function PresetOrLockedControl<Value extends string | number>({
  tier,
  policy,
  display,
  ...chips
}: PresetOrLockedControlProps<Value>) {
  if (policy.kind === 'locked') return <TierLockedValue value={display(policy.value)} tier={tier} />;
  return <PresetChips {...chips} values={policy.values} format={display} />;
}

interface TimerControlProps {
  tier: LobbyTierId;
  policy: NumberConstraint;
  unit: TimerUnit;
  label: string;
  durationLabel: string;
  /** 0 for no timer. */
  value: number;
  /** The value after switching the timer on. */
  defaultOn: number;
  onChange: (value: number) => void;
}

export function TimerControl(props: TimerControlProps) {
  const { tier, policy, unit, label, durationLabel, value, defaultOn, onChange } = props;
  if (policy.kind === 'locked') return <TierLockedValue value={timerLabel(policy.value, unit)} tier={tier} />;
  if (policy.kind === 'presets') {
    // Binds the unit, because `PresetChips` passes only the preset to its formatter.
    const format = (preset: number) => timerLabel(preset, unit);
    return <PresetChips {...{ label, value, onChange, format }} values={policy.values} />;
  }
  const { min, max } = policy;
  const isOn = value > 0;
  // The default may lie outside the limits of this policy: 30 with a range of 1 to 20 becomes 20.
  // The result is the value set by ticking the box, the number shown while the timer is off, and
  // the replacement for unreadable input.
  const whenOn = clamp(defaultOn, min, max);
  return (
    <span className="qlmr-setting__timer">
      <input
        type="checkbox"
        aria-label={label}
        checked={isOn}
        onChange={({ target }) => onChange(target.checked ? whenOn : 0)}
      />
      <ClampedNumberInput
        ariaLabel={durationLabel}
        value={isOn ? value : whenOn}
        fallback={whenOn}
        disabled={!isOn}
        {...{ min, max, onChange }}
      />
      <span className="qlmr-setting__note">{isOn ? unit : `${unit} (untimed)`}</span>
    </span>
  );
}
