/*
 * Draws groups of buttons, and one text line, that send visual effects through the game store's
 * `triggerAnimation`. The type and data sent here are what the effect components later receive as
 * an event, so the field names must match on both sides. The board keeps no state of its own and
 * plays nothing itself.
 */
import { type ReactNode, useId } from 'react';
import type { GamePlayer } from '#shared/api/game-state';
import { DamageType } from '#shared/dice-throne/damage-types';
import { TURN_PHASE_LABELS, TURN_PHASE_ORDER } from '#shared/dice-throne/turn-phases';
import { styleVariables } from '../../core/kit/style-variables';
import { useGameStore } from '../session/game-store';
import { HEALTH_LOG_DAMAGE_STYLES } from '../summary/damage-styles';
import { SendLine } from './send-line';

/**
 * Sent as the `word` of a burst and also used as the button text and key, so the words must be
 * unique.
 */
const VFX_BURST_WORDS = ['POW', 'BAM', 'WHAM', 'CRACK', 'BOOM', 'ZAP', 'SLAM'] as const;
/**
 * The order is that of the buttons. A value listed here needs an entry in
 * `HEALTH_LOG_DAMAGE_STYLES`, which supplies both colour and label.
 */
const DAMAGE_TYPES = [
  DamageType.NORMAL,
  DamageType.UNDEFENDABLE,
  DamageType.COLLATERAL,
  DamageType.ULTIMATE,
] as const;
/**
 * In HP: 3 gives the button "+3 HP" and sends `{ amount: 3 }`.
 */
const HEAL_AMOUNTS = [1, 3, 5, 10] as const;
/** `AbilityFlash` cuts longer names. */
const ABILITY_NAME_MAX = 60;

/** Lets the host play visual effects for everybody at the table. */
export function EffectBoard({ players }: { players: readonly GamePlayer[] }) {
  // Read without subscribing, as only an action is needed: changes in the store don't re-render
  // the board. The damage type buttons below send no `word`, so the burst picks a random one
  // itself.
  const { triggerAnimation } = useGameStore.getState();
  return (
    <>
      <Effects title="Damage Bursts" columns={4}>
        {VFX_BURST_WORDS.map((word) => (
          <Effect
            key={word}
            tone="var(--magenta)"
            onFire={() => triggerAnimation('damage', { amount: 0, word, damageType: DamageType.NORMAL })}
          >
            {word}
          </Effect>
        ))}
      </Effects>
      <Effects title="Damage Types" columns={2}>
        {DAMAGE_TYPES.map((damageType) => (
          <Effect
            key={damageType}
            tone={HEALTH_LOG_DAMAGE_STYLES[damageType].color}
            onFire={() => triggerAnimation('damage', { amount: 10, damageType })}
          >
            {HEALTH_LOG_DAMAGE_STYLES[damageType].label}
          </Effect>
        ))}
      </Effects>
      <Effects title="Heal Effects" columns={4}>
        {HEAL_AMOUNTS.map((amount) => (
          <Effect key={amount} tone="var(--green)" onFire={() => triggerAnimation('heal', { amount })}>
            +{amount} HP
          </Effect>
        ))}
      </Effects>
      <Effects title="Phase Banners" columns={2}>
        {TURN_PHASE_ORDER.map((phase) => (
          <Effect key={phase} onFire={() => triggerAnimation('phase', { phase })}>
            {TURN_PHASE_LABELS[phase]}
          </Effect>
        ))}
      </Effects>
      <section>
        <h3>Ability Flash</h3>
        <SendLine
          label="Ability name"
          placeholder="Ability name..."
          maxLength={ABILITY_NAME_MAX}
          action="Fire"
          onSend={(abilityName) => triggerAnimation('ability', { abilityName })}
        />
      </section>
      <Effects title="Special" columns={2}>
        {players.map(({ id, displayName }) => (
          <Effect
            key={id}
            tone="var(--red)"
            onFire={() => triggerAnimation('elimination', { playerName: displayName })}
          >
            KO {displayName}
          </Effect>
        ))}
      </Effects>
    </>
  );
}

/**
 * `columns` reaches the style sheet as the variable `--columns`.
 */
interface EffectsProps {
  title: string;
  columns: number;
  children: ReactNode;
}

/**
 * Wraps a group in a section named by its heading. The id comes from `useId` because several
 * groups are on the page at once, and a fixed id would point them all to the same heading.
 */
function Effects({ title, columns, children }: EffectsProps) {
  const id = useId();
  return (
    <section aria-labelledby={id}>
      <h3 id={id}>{title}</h3>
      <div className="qlmr-production__effects" style={styleVariables({ '--columns': String(columns) })}>
        {children}
      </div>
    </section>
  );
}

/**
 * Without a `tone`, as on the phase buttons, `--btn-ink` isn't set here and the style sheet
 * decides the colour.
 */
function Effect({ tone, onFire, children }: { tone?: string; onFire: () => void; children: ReactNode }) {
  return (
    <button
      type="button"
      className="qlmr-btn"
      style={tone ? styleVariables({ '--btn-ink': tone }) : undefined}
      onClick={onFire}
    >
      {children}
    </button>
  );
}
