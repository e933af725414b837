import type { DefenderAnswer, VisualEffect } from '#shared/api/game-events';
import type { HeroAbility } from '#shared/api/hero-files';
import { DamageType } from '#shared/dice-throne/damage-types';
import { isOneOf } from '#shared/lib/records';
import { useTableStore } from '../room/table-store';
import { type GameStore, useGameStore } from '../session/game-store';
import { useVfxQueue } from '../session/vfx-queue';
import { HEALTH_LOG_DAMAGE_STYLES } from '../summary/damage-styles';

/** Everything that one press of the send button applies. */
export interface PlannedEffects {
  damage: number;
  damageType: DamageType;
  heal: number;
  cpGain: number;
  cardDraw: number;
}

export const NOTHING_PLANNED: PlannedEffects = {
  damage: 0,
  damageType: DamageType.NORMAL,
  heal: 0,
  cpGain: 0,
  cardDraw: 0,
};

/** The default effects of an ability, which the player can change before sending them. */
export interface PendingAbilityUse extends PlannedEffects {
  slot: string;
  name: string;
  type: string;
}

function impactWordFor(damage: number): string {
  if (damage >= 15) return 'BOOM';
  if (damage >= 10) return 'WHAM';
  return damage >= 5 ? 'POW' : 'DMG';
}

function healColorFor(heal: number): string {
  if (heal >= 10) return 'yellow';
  return heal >= 5 ? 'blue' : 'green';
}

type UsedAbility = Pick<HeroAbility, 'slot' | 'name' | 'type' | 'activationRequirements' | 'effects'>;

/** For heroes whose abilities have no `damageType`: it is read from the ability's text, and the first match wins. */
const TYPES_IN_WORDS: readonly [RegExp, DamageType][] = [
  [/undefendable/, DamageType.UNDEFENDABLE],
  [/collateral/, DamageType.COLLATERAL],
  [/pure (?:dmg|damage)/, DamageType.PURE],
];

export function pendingAbilityUse(ability: UsedAbility, isUltimate: boolean, step = 0): PendingAbilityUse {
  const requirement = ability.activationRequirements[step];
  const { damage = 0, heal = 0, cpGain = 0, cardDraw = 0, damageType } = requirement ?? {};
  const words = (requirement?.effects ?? ability.effects).join(' ').toLowerCase();
  const typeInWords = TYPES_IN_WORDS.find(([pattern]) => pattern.test(words))?.[1] ?? DamageType.NORMAL;
  // Only the hero's ultimate may deal ultimate damage, whatever type an ability names.
  const isNamed = isOneOf(Object.values(DamageType), damageType) && damageType !== DamageType.ULTIMATE;
  const named = isNamed ? damageType : DamageType.NORMAL;
  return {
    slot: String(ability.slot),
    name: requirement?.name || ability.name,
    type: ability.type,
    damageType: isUltimate ? DamageType.ULTIMATE : damageType ? named : typeInWords,
    ...{ damage, heal, cpGain, cardDraw },
  };
}

const sendCommand: GameStore['sendCommand'] = (...command) => useGameStore.getState().sendCommand(...command);

/** Shows the effect to both players: the room sends it only to the other one, so it is queued here too. */
function play(type: string, data: VisualEffect['data']): void {
  useGameStore.getState().triggerAnimation(type, data);
  useVfxQueue.getState().enqueue({ type, data });
}

const log = (line: string) => console.info('[Game]', line);

/** Joins the parts that apply, e.g. "+2 heal, +1 CP". */
const inWords = (parts: readonly (string | false)[]) => parts.filter(Boolean).join(', ');

const present = (effects: Readonly<Record<string, number>>) =>
  Object.fromEntries(Object.entries(effects).filter(([, value]) => value > 0));

/**
 * Proposes the damage to the opponent; without damage, applies the player's own gains directly. Returns whether
 * anything was sent.
 */
export function sendEffects(planned: PlannedEffects, targetId: string | undefined): boolean {
  const { damage, heal, cpGain, cardDraw } = planned;
  if (damage > 0) return targetId !== undefined && proposeDamage(planned, targetId);
  if (heal + cpGain + cardDraw === 0) return false;
  if (heal > 0 && useGameStore.getState().getMyPlayer())
    play('heal', { amount: heal, healColor: healColorFor(heal) });
  if (!sendCommand('game:apply_effects', present({ heal, cpGain, cardDraw }))) return false;
  log(
    inWords([
      heal > 0 && `Healed ${heal}`,
      cpGain > 0 && `+${cpGain} CP`,
      cardDraw > 0 && `Draw ${cardDraw}`,
    ]),
  );
  return true;
}

function proposeDamage(planned: PlannedEffects, targetId: string): boolean {
  const { damage: amount, damageType, heal, cpGain, cardDraw } = planned;
  const word = impactWordFor(amount);
  const gains = present({ attackerHeal: heal, attackerCpGain: cpGain, attackerCardDraw: cardDraw });
  const proposal = { targetId, amount, type: damageType, word, ...gains };
  if (!sendCommand('game:propose_damage', proposal)) return false;
  play('damage', { amount, word, damageType });
  const gained = inWords([
    heal > 0 && `+${heal} heal`,
    cpGain > 0 && `+${cpGain} CP`,
    cardDraw > 0 && `+${cardDraw} draw`,
  ]);
  const { label } = HEALTH_LOG_DAMAGE_STYLES[damageType];
  log(`Proposed ${amount} ${label} damage (${word})${gained && ` [${gained}]`}`);
  return true;
}

export function sendPoison(amount: number, targetId: string | undefined): boolean {
  if (!targetId || amount <= 0) return false;
  const damageType = DamageType.NORMAL;
  const word = 'POISON';
  if (!sendCommand('game:propose_damage', { targetId, amount, type: damageType, word })) return false;
  play('damage', { amount, word, damageType });
  log(`Proposed ${amount} poison damage`);
  return true;
}

/** Sent on each change, because both players see the answer while the defender is still editing it. */
export function adjustProposal(answer: DefenderAnswer): void {
  useTableStore.setState({ answer });
  if (useTableStore.getState().proposal) sendCommand('game:adjust_proposal', answer);
}

/**
 * Returns the answer to the current proposal, or null if it has already been sent. Commands don't name their proposal,
 * so sending twice would answer the next one.
 */
function takeAnswer(): DefenderAnswer | null {
  const { proposal, answer, givenAnswer } = useTableStore.getState();
  // `answer` is a new object for each proposal and each edit, so comparing identities is enough.
  if (!proposal || answer === givenAnswer) return null;
  useTableStore.setState({ givenAnswer: answer });
  return answer;
}

export function resolveProposal(): void {
  const answer = takeAnswer();
  if (!answer) return;
  const { finalDamage, counterDamage, defenderHeal } = answer;
  sendCommand('game:resolve_damage', answer);
  const also = [
    counterDamage > 0 && `${counterDamage} counter-damage dealt`,
    defenderHeal > 0 && `healed ${defenderHeal}`,
  ];
  log(`Resolved: ${inWords([`${finalDamage} damage taken`, ...also])}`);
}

export function sendBackProposal(): void {
  const answer = takeAnswer();
  if (answer) sendCommand('game:send_back_proposal', { reason: 'Disputed', ...answer });
}

export function cancelProposal(): void {
  if (takeAnswer()) sendCommand('game:cancel_proposal');
}

export function applyStatus(targetId: string, name: string, stacks: number): void {
  const status = { targetId, definitionId: statusIdOf(name), name, stacks, turnsRemaining: null };
  sendCommand('game:apply_status', status);
}

export function removeStatus(targetId: string, definitionId: string): void {
  sendCommand('game:remove_status', { targetId, definitionId });
}

export function modifyStatusStacks(targetId: string, definitionId: string, stackChange: 1 | -1): void {
  sendCommand('game:modify_status_stacks', { targetId, definitionId, stackChange });
}

export const statusIdOf = (name: string) => name.toLowerCase().replace(/\s+/g, '_');
