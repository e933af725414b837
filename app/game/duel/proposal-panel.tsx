/*
 * Shows the pending damage proposal from the table store together with the answer being prepared,
 * and lets that answer be changed before it is settled. The steppers send a whole new answer
 * through `adjustProposal`; Reset instead writes the proposed values straight into the table
 * store. Confirm, Send Back and Deny call their duel commands through `onFirstClick`. The summary
 * is rebuilt from proposal and answer on each render, so it follows the steppers.
 */
import type { DamageProposal, DefenderAnswer } from '#shared/api/game-events';
import type { DamageType } from '#shared/dice-throne/damage-types';
import { onFirstClick } from '../../core/kit/buttons/first-click';
import { styleVariables } from '../../core/kit/style-variables';
import { asProposed, useTableStore } from '../room/table-store';
import { useGameStore } from '../session/game-store';
import { adjustProposal, cancelProposal, resolveProposal, sendBackProposal } from './duel-commands';
import { Stepper } from './stepper';
import './proposal-panel.css';

/**
 * Typed as a full record, so that a new damage type doesn't compile until it has a colour here.
 * The panel passes the colour to its stylesheet as `--type`.
 */
const TYPE_COLORS: Readonly<Record<DamageType, string>> = {
  normal: 'var(--red)',
  undefendable: 'var(--red)',
  collateral: 'var(--orange)',
  pure: 'var(--text)',
  ultimate: 'var(--gold)',
};

/**
 * Upper limits of the steppers for counter-damage and healing. The damage stepper has no constant,
 * since its limit is the proposed amount: the final damage can be stepped down to 0 but not above
 * what was proposed.
 */
const COUNTER_DAMAGE_MAX = 999;
const DEFENDER_HEAL_MAX = 99;

/** The damage proposal that the defender has to confirm, send back or deny. */
export function ProposalPanel() {
  // The hooks have to stay above the early return, because React needs the same hooks in the same
  // order whether or not there is a proposal.
  const proposal = useTableStore((store) => store.proposal);
  const answer = useTableStore((store) => store.answer);
  const myPlayerId = useGameStore((store) => store.myPlayerId);
  if (!proposal) return <NoProposal />;
  const { word, type, amount, attackerName, defenderName, defenderId } = proposal;
  // Merges one changed field into the current answer, so the other fields keep their values. With
  // a final damage of 8 and a counter of 2, `change({ finalDamage: 5 })` sends 5 and 2.
  const change = (part: Partial<DefenderAnswer>) => adjustProposal({ ...answer, ...part });
  return (
    <section
      className="qlmr-proposal"
      aria-label="Damage proposal"
      style={styleVariables({ '--type': TYPE_COLORS[type] })}
    >
      <p className="qlmr-proposal__what">
        <strong>{word}</strong> {attackerName} → {defenderName}{' '}
        <span className="qlmr-proposal__type">{type.toUpperCase()}</span>
      </p>
      <div className="qlmr-proposal__row">
        <Stepper
          label="Dmg:"
          minus="−"
          value={answer.finalDamage}
          max={amount}
          onChange={(finalDamage) => change({ finalDamage })}
        />
        <Stepper
          label="Ctr:"
          minus="−"
          value={answer.counterDamage}
          max={COUNTER_DAMAGE_MAX}
          onChange={(counterDamage) => change({ counterDamage })}
        />
        <Stepper
          label="Heal:"
          minus="−"
          value={answer.defenderHeal}
          max={DEFENDER_HEAL_MAX}
          onChange={(defenderHeal) => change({ defenderHeal })}
        />
      </div>
      <div className="qlmr-proposal__row">
        {defenderId === myPlayerId && (
          <button
            type="button"
            className="qlmr-btn qlmr-btn--primary"
            onClick={onFirstClick(resolveProposal)}
          >
            Confirm
          </button>
        )}
        <button type="button" className="qlmr-btn" onClick={onFirstClick(sendBackProposal)}>
          Send Back
        </button>
        <button
          type="button"
          className="qlmr-btn"
          onClick={() => useTableStore.setState({ answer: asProposed(proposal) })}
        >
          Reset
        </button>
        <button type="button" className="qlmr-btn" onClick={onFirstClick(cancelProposal)}>
          Deny
        </button>
      </div>
      <p className="qlmr-proposal__summary" role="status">
        {proposalSummary(proposal, answer)}
        {/* For screen readers: the summary alone sounds as if the damage had already been confirmed. */}
        <span className="qlmr-unseen">
          {defenderId === myPlayerId ? ' Do you confirm this?' : ' Not confirmed yet.'}
        </span>
      </p>
    </section>
  );
}

/** A placeholder with the labels of the proposal's controls, shown while there is no proposal. */
function NoProposal() {
  // The labels also serve as React keys, so they have to differ from each other.
  return (
    <div className="qlmr-no-proposal">
      <span>Damage</span> <span>Attacker → Defender</span>
      {['Dmg: 0', 'Ctr: 0', 'Heal: 0', 'Confirm', 'Reset', 'Deny'].map((label) => (
        <span key={label}>{label}</span>
      ))}
    </div>
  );
}

/** Describes the result of confirming `answer`. */
export function proposalSummary(proposal: DamageProposal, answer: DefenderAnswer): string {
  // A proposal of 8 damage, answered with 5 damage and 2 counter-damage, gives "Bob takes 5
  // instead of 8. Ann takes 2 counter-damage." when Ann attacks Bob.
  const { amount, attackerName, defenderName } = proposal;
  // The attacker's gains may be absent from a proposal; they then count as 0 and add no sentence.
  // They are read from the proposal, not from the answer, so the steppers don't affect them.
  const { attackerHeal = 0, attackerCpGain = 0, attackerCardDraw = 0 } = proposal;
  const { finalDamage, counterDamage, defenderHeal } = answer;
  // Each entry is either a sentence or false, and `filter(Boolean)` drops the false ones before
  // joining. The first two conditions exclude each other, so damage is mentioned at most once. If
  // 0 damage was proposed and left at 0, neither applies, and with no other effects the summary is
  // an empty string.
  return [
    finalDamage !== amount && `${defenderName} takes ${finalDamage} instead of ${amount}.`,
    finalDamage === amount && amount > 0 && `${defenderName} takes ${finalDamage} damage.`,
    counterDamage > 0 && `${attackerName} takes ${counterDamage} counter-damage.`,
    defenderHeal > 0 && `${defenderName} heals ${defenderHeal}.`,
    attackerHeal > 0 && `${attackerName} heals ${attackerHeal}.`,
    attackerCpGain > 0 && `${attackerName} +${attackerCpGain} CP.`,
    attackerCardDraw > 0 && `${attackerName} draws ${attackerCardDraw}.`,
  ]
    .filter(Boolean)
    .join(' ');
}
