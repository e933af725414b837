/*
 * Lets the player set up damage and their own gains and send them in one go, with a separate
 * control for poison. The planned effects belong to the parent, which gets a complete new plan
 * through `onPlan` on each change, while the poison amount is kept here. Amounts are reset only
 * after the send function reports success.
 */
import { type Ref, useState } from 'react';
import { DamageType } from '#shared/dice-throne/damage-types';
import { HEALTH_LOG_DAMAGE_STYLES } from '../summary/damage-styles';
import { NOTHING_PLANNED, type PlannedEffects, sendEffects, sendPoison } from './duel-commands';
import { Stepper } from './stepper';
import './controls-row.css';

const DAMAGE_TYPES = Object.values(DamageType);

interface ControlsRowProps {
  /** The target of the damage; undefined while no opponent is at the table. */
  opponentId: string | undefined;
  /**
   * Read-only here: changes are returned as a new object through `onPlan`.
   */
  planned: PlannedEffects;
  onPlan: (effects: PlannedEffects) => void;
  sendButton: Ref<HTMLButtonElement>;
}

/** Controls for the damage to the opponent and the player's own gains, which are sent together. */
export function ControlsRow({ opponentId, planned, onPlan, sendButton }: ControlsRowProps) {
  // Not part of the plan, so sending the effects leaves the poison amount alone, and the other way
  // round.
  const [poison, setPoison] = useState(0);
  // Only damage needs a target. With no opponent, a plan of 2 heal can be sent, but adding 3
  // damage disables the button, as does a plan where all four amounts are 0.
  const { damage, damageType, heal, cpGain, cardDraw } = planned;
  const change = (part: Partial<PlannedEffects>) => onPlan({ ...planned, ...part });
  return (
    <section className="qlmr-controls-row" aria-label="Effects">
      <select
        value={damageType}
        aria-label="Damage type"
        onChange={({ target }) =>
          change({ damageType: DAMAGE_TYPES.find((type) => type === target.value) ?? DamageType.NORMAL })
        }
      >
        {DAMAGE_TYPES.map((type) => (
          <option key={type} value={type}>
            {HEALTH_LOG_DAMAGE_STYLES[type].label}
          </option>
        ))}
      </select>
      <Stepper label="Damage" value={damage} onChange={(value) => change({ damage: value })} />
      <Stepper label="Heal" value={heal} onChange={(value) => change({ heal: value })} />
      <Stepper label="CP" value={cpGain} onChange={(value) => change({ cpGain: value })} />
      <Stepper label="Draw" value={cardDraw} onChange={(value) => change({ cardDraw: value })} />
      <button
        ref={sendButton}
        type="button"
        className="qlmr-btn qlmr-btn--primary"
        disabled={damage + heal + cpGain + cardDraw === 0 || (damage > 0 && !opponentId)}
        onClick={() => {
          // The damage type survives the reset, so the next attack starts with the same one. If
          // nothing was sent, the whole plan stays for another try.
          if (sendEffects(planned, opponentId)) onPlan({ ...NOTHING_PLANNED, damageType });
        }}
      >
        Send
      </button>
      <div className="qlmr-controls-row__poison">
        <Stepper label="Poison" value={poison} onChange={setPoison} />
        <button
          type="button"
          className="qlmr-btn"
          aria-label="Send poison"
          disabled={poison === 0 || !opponentId}
          onClick={() => {
            // As above, the amount is kept if it couldn't be sent.
            if (sendPoison(poison, opponentId)) setPoison(0);
          }}
        >
          Send
        </button>
      </div>
    </section>
  );
}
