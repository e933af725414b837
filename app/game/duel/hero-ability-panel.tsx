/*
 * Shows a hero's archetype, difficulty and rules button and, when `onPlan` is given, the abilities
 * to use. Pressing a step turns it into a `PendingAbilityUse`, which lives in the list's state and
 * opens the dialog. The steppers replace that object with changed copies, and Confirm hands the
 * latest one to `onPlan` and to the game store. The hero's ultimate is first reshaped into an
 * ordinary ability, so both kinds take the same path.
 */
import { useState } from 'react';
import type { HeroAbility, HeroRecord } from '#shared/api/hero-files';
import { useHeroContentStore } from '../../content/heroes/hero-content-store';
import { useOpenRulesPanel } from '../../content/rules/panel/rules-panel-store';
import { ModalOverlay } from '../../core/kit/overlays/modal-overlay';
import { useGameStore } from '../session/game-store';
import { type PendingAbilityUse, type PlannedEffects, pendingAbilityUse } from './duel-commands';
import { rulesTargetForHero } from './hero-rules';
import { Stepper } from './stepper';
import { useHeroRecord } from './use-hero-record';
import '../hud/side-panel.css';
import './duel-dialog.css';
import './hero-ability-panel.css';

interface HeroAbilityPanelProps {
  slug: string;
  /** Receives the effects of an ability that the player uses. Only passed for the player's own hero. */
  onPlan?: (effects: PlannedEffects) => void;
  /** The accent colour of the hero's side of the table. */
  accent: 'cyan' | 'magenta';
}

/** Facts about a hero and their abilities; those of the player's own hero can be used from here. */
export function HeroAbilityPanel({ slug, onPlan, accent }: HeroAbilityPanelProps) {
  const hero = useHeroRecord(slug);
  const strategy = useHeroContentStore((store) => store.arkivane?.[slug]);
  const difficulty = useHeroContentStore(
    (store) => store.roster.find((entry) => entry.slug === slug)?.difficulty,
  );
  // The hero's own archetype wins, and the one from `arkivane` only fills a gap. Without a hero
  // record there is no badge, even if `arkivane` has an entry.
  const archetype = hero && (hero.archetype || strategy?.archetype);
  // Difficulty is compared with undefined rather than tested for truth, so that a 0 would still be
  // shown.
  return (
    <section className="qlmr-side-panel" aria-label={hero?.name ?? 'Hero'}>
      <header>
        {archetype && <span className={`qlmr-badge qlmr-badge--${accent}`}>{archetype}</span>}
        {difficulty !== undefined && <span>Difficulty {difficulty}</span>}
        <HeroRulesButton {...{ slug, accent }} />
      </header>
      {onPlan && <HeroAbilityList hero={hero} onPlan={onPlan} />}
    </section>
  );
}

function HeroRulesButton({ slug, accent }: Pick<HeroAbilityPanelProps, 'slug' | 'accent'>) {
  const openRules = useOpenRulesPanel();
  return (
    <button
      type="button"
      className="qlmr-btn qlmr-btn--sm"
      data-accent={accent}
      onClick={() => openRules(rulesTargetForHero(slug))}
    >
      Rules
    </button>
  );
}

interface HeroAbilityListProps {
  hero: HeroRecord | undefined;
  onPlan: (effects: PlannedEffects) => void;
}

function HeroAbilityList({ hero, onPlan }: HeroAbilityListProps) {
  // Also decides whether the dialog is open: null means closed. Cancelling drops the changed
  // values, and the next press starts from the defaults again.
  const [pending, setPending] = useState<PendingAbilityUse | null>(null);
  const ultimate = hero ? heroUltimate(hero) : null;
  // A missing record and a hero with neither abilities nor a named ultimate end in the same hint,
  // so the player can still enter damage by hand.
  if (!hero || (hero.abilities.length === 0 && !ultimate)) {
    return <p>No ability list for this hero. Use the Damage controls to apply damage.</p>;
  }

  // Receives the values as edited in the dialog, not the defaults. The plan gets all the effects,
  // while `useAbility` is told only the damage and its type. Clearing `pending` closes the dialog.
  function confirmAbilityUse(ability: PendingAbilityUse): void {
    const { slot, name, type, damage, damageType } = ability;
    onPlan(ability);
    useGameStore.getState().useAbility(slot, name, type, damage, damageType);
    setPending(null);
  }

  // Each button passes its index as `step`, which picks the matching entry of
  // `activationRequirements`. The labels from `stepsOf` must therefore keep the order of the
  // steps.
  return (
    <>
      <ul className="qlmr-duel-abilities">
        {hero.abilities.map((ability) => (
          <li key={`${ability.slot} ${ability.name}`}>
            <span title={ability.name}>{ability.name}</span>
            {stepsOf(ability).map((label, step) => (
              <button
                // biome-ignore lint/suspicious/noArrayIndexKey: names of steps aren't unique.
                key={`${step} ${label}`}
                type="button"
                className="qlmr-btn qlmr-btn--sm"
                data-accent="cyan"
                title={`Use ${label === 'Use' ? ability.name : label}`}
                onClick={() => setPending(pendingAbilityUse(ability, false, step))}
              >
                {label}
              </button>
            ))}
          </li>
        ))}
        {ultimate && (
          <li>
            <span className="qlmr-badge qlmr-badge--gold">ULT</span>
            <span title={ultimate.name}>{ultimate.name}</span>
            <button
              type="button"
              className="qlmr-btn qlmr-btn--sm"
              data-accent="gold"
              title={`Use ${ultimate.name}`}
              onClick={() => setPending(pendingAbilityUse(ultimateAbility(ultimate), true))}
            >
              Use
            </button>
          </li>
        )}
      </ul>
      {pending && (
        <AbilityUseDialog
          ability={pending}
          onChange={setPending}
          onConfirm={() => confirmAbilityUse(pending)}
          onClose={() => setPending(null)}
        />
      )}
    </>
  );
}

/** Labels of the buttons of an ability: one per step, or a single "Use". */
export function stepsOf({
  activationRequirements: steps,
}: Pick<HeroAbility, 'activationRequirements'>): string[] {
  // A single step is labelled "Use" even if it has a name. With several, a missing name falls back
  // to the tier and then to the position: steps named "Three", with tier 2, and with neither give
  // "Three", "T2" and "T3".
  if (steps.length <= 1) return ['Use'];
  return steps.map(({ name, tier }, index) => name || `T${tier ?? index + 1}`);
}

/** Null if the pack has no ultimate for this hero. */
const heroUltimate = ({ ultimate }: HeroRecord) => (ultimate.name.trim() ? ultimate : null);

/**
 * Gives the ultimate the shape that `pendingAbilityUse` reads. Its damage has to sit in a step,
 * because amounts are taken from there. That step has no name, so the ultimate's own name is used.
 * The type `ultimate` set here doesn't decide the damage type; the `true` passed by the caller
 * does.
 */
function ultimateAbility({ name, damage = 0, effects }: HeroRecord['ultimate']) {
  return { slot: 0, name, type: 'ultimate', effects, activationRequirements: [{ dice: [], damage }] };
}

interface AbilityUseDialogProps {
  ability: PendingAbilityUse;
  onChange: (ability: PendingAbilityUse) => void;
  onConfirm: () => void;
  onClose: () => void;
}

/**
 * Keeps no values of its own: each stepper sends up a copy of the whole ability with one number
 * changed, and the parent renders the dialog again with it. The damage type is carried along
 * unchanged, since no control here edits it.
 */
function AbilityUseDialog({ ability, onChange, onConfirm, onClose }: AbilityUseDialogProps) {
  return (
    <ModalOverlay
      ariaLabel={ability.name}
      className="qlmr-overlay__panel qlmr-overlay__panel--narrow qlmr-duel-dialog"
      onClose={onClose}
    >
      <h2>{ability.name}</h2>
      <p>Adjust values before sending</p>
      <div className="qlmr-ability-values">
        <Stepper
          label="Damage"
          value={ability.damage}
          onChange={(damage) => onChange({ ...ability, damage })}
        />
        <Stepper label="Heal" value={ability.heal} onChange={(heal) => onChange({ ...ability, heal })} />
        <Stepper
          label="CP Gain"
          value={ability.cpGain}
          onChange={(cpGain) => onChange({ ...ability, cpGain })}
        />
        <Stepper
          label="Card Draw"
          value={ability.cardDraw}
          onChange={(cardDraw) => onChange({ ...ability, cardDraw })}
        />
      </div>
      <div className="qlmr-actions">
        <button type="button" className="qlmr-btn" onClick={onClose}>
          Cancel
        </button>
        <button type="button" className="qlmr-btn qlmr-btn--primary" onClick={onConfirm}>
          Confirm
        </button>
      </div>
    </ModalOverlay>
  );
}
