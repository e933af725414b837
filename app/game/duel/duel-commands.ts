import type { VisualEffect } from '#shared/api/game-events';
import type { HeroAbility } from '#shared/api/hero-files';
import { DamageType } from '#shared/dice-throne/damage-types';
import { isOneOf } from '#shared/lib/records';
import { type DefenderAnswer, useTableStore } from '../room/table-store';
import { emitGame, type GameSeat } from '../session/emit-game';
import { useGameStore } from '../session/game-store';
import { useVfxQueue } from '../session/vfx-queue';
import { HEALTH_LOG_DAMAGE_STYLES } from '../summary/damage-styles';

/** What a player is about to do with one send. */
export interface PlannedEffects {
  damage: number;
  damageType: DamageType;
  heal: number;
  cpGain: number;
  cardDraw: number;
}

export const NOTHING_PLANNED: Omit<PlannedEffects, 'damageType'> = {
  damage: 0,
  heal: 0,
  cpGain: 0,
  cardDraw: 0,
};

/** What an ability does before the player has had a look at it. */
export interface PendingAbility extends PlannedEffects {
  slot: string;
  name: string;
  type: string;
}

export function impactWordFor(damage: number): string {
  if (damage >= 15) return 'BOOM';
  if (damage >= 10) return 'WHAM';
  return damage >= 5 ? 'POW' : 'DMG';
}

export function healColorFor(heal: number): string {
  if (heal >= 10) return 'yellow';
  return heal >= 5 ? 'blue' : 'green';
}

type UsedAbility = Pick<HeroAbility, 'slot' | 'name' | 'type' | 'activationRequirements' | 'effects'>;

/** Heroes whose abilities name no type say it in words, the strongest first. */
const TYPES_IN_WORDS: readonly [RegExp, DamageType][] = [
  [/undefendable/, DamageType.UNDEFENDABLE],
  [/collateral/, DamageType.COLLATERAL],
  [/pure (?:dmg|damage)/, DamageType.PURE],
];

export function pendingAbility(ability: UsedAbility, isUltimate: boolean, step = 0): PendingAbility {
  const requirement = ability.activationRequirements[step];
  const { damage = 0, heal = 0, cpGain = 0, cardDraw = 0, damageType } = requirement ?? {};
  const words = (requirement?.effects ?? ability.effects).join(' ').toLowerCase();
  const typeInWords = TYPES_IN_WORDS.find(([pattern]) => pattern.test(words))?.[1] ?? DamageType.NORMAL;
  // Only the ultimate itself does ultimate damage.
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

function atTable(say: (me: GameSeat) => boolean): boolean {
  const { gameState, myPlayerId } = useGameStore.getState();
  if (!gameState || !myPlayerId) return false;
  return say({ roomCode: gameState.roomCode, playerId: myPlayerId });
}

/** For both players; the room doesn't send it back. */
function play(type: string, data: VisualEffect['data']): void {
  useGameStore.getState().triggerAnimation(type, data);
  useVfxQueue.getState().enqueue({ type, data });
}

const log = (line: string) => console.info('[Game]', line);

/** The effects that there are, in words: "+2 heal, +1 CP". */
const inWords = (parts: readonly (string | false)[]) => parts.filter(Boolean).join(', ');

const present = (effects: Readonly<Record<string, number>>) =>
  Object.fromEntries(Object.entries(effects).filter(([, value]) => value > 0));

/** Proposes the damage to the opponent, or takes what only concerns the player. Answers whether it was sent. */
export function sendEffects(
  { damage, damageType, heal, cpGain, cardDraw }: PlannedEffects,
  targetId: string | undefined,
): boolean {
  return atTable((me) => {
    if (damage + heal + cpGain + cardDraw === 0) return false;
    if (damage > 0) {
      if (!targetId) return false;
      const word = impactWordFor(damage);
      const gains = present({ attackerHeal: heal, attackerCpGain: cpGain, attackerCardDraw: cardDraw });
      emitGame(me, 'game:propose_damage', { targetId, amount: damage, type: damageType, word, ...gains });
      play('damage', { amount: damage, word, damageType });
      const gained = inWords([
        heal > 0 && `+${heal} heal`,
        cpGain > 0 && `+${cpGain} CP`,
        cardDraw > 0 && `+${cardDraw} draw`,
      ]);
      const { label } = HEALTH_LOG_DAMAGE_STYLES[damageType];
      log(`Proposed ${damage} ${label} damage (${word})${gained && ` [${gained}]`}`);
      return true;
    }
    if (heal > 0 && useGameStore.getState().getMyPlayer()) {
      play('heal', { amount: heal, healColor: healColorFor(heal) });
    }
    emitGame(me, 'game:apply_effects', present({ heal, cpGain, cardDraw }));
    log(
      inWords([
        heal > 0 && `Healed ${heal}`,
        cpGain > 0 && `+${cpGain} CP`,
        cardDraw > 0 && `Draw ${cardDraw}`,
      ]),
    );
    return true;
  });
}

export function sendPoison(amount: number, targetId: string | undefined): boolean {
  return atTable((me) => {
    if (!targetId || amount <= 0) return false;
    const word = 'POISON';
    emitGame(me, 'game:propose_damage', { targetId, amount, type: DamageType.NORMAL, word });
    play('damage', { amount, word, damageType: DamageType.NORMAL });
    log(`Proposed ${amount} poison damage`);
    return true;
  });
}

/** Both players see what the answer would be. */
export function adjustProposal(answer: DefenderAnswer): void {
  useTableStore.setState({ answer });
  aboutProposal((me) => emitGame(me, 'game:adjust_proposal', answer));
}

export const resolveProposal = () =>
  settleProposal((me, answer) => {
    const { finalDamage, counterDamage, defenderHeal } = answer;
    emitGame(me, 'game:resolve_damage', answer);
    const also = [
      counterDamage > 0 && `${counterDamage} counter-damage dealt`,
      defenderHeal > 0 && `healed ${defenderHeal}`,
    ];
    log(`Resolved: ${inWords([`${finalDamage} damage taken`, ...also])}`);
  });

export const sendBackProposal = () =>
  settleProposal((me, answer) => emitGame(me, 'game:send_back_proposal', { reason: 'Disputed', ...answer }));

export const cancelProposal = () => settleProposal((me) => emitGame(me, 'game:cancel_proposal'));

/** Once for each proposal, since whatever is said later would be about the one that comes in its place. */
function settleProposal(say: (me: GameSeat, answer: DefenderAnswer) => void): void {
  if (useTableStore.getState().isSettled) return;
  aboutProposal(say);
  useTableStore.setState({ isSettled: true });
}

function aboutProposal(say: (me: GameSeat, answer: DefenderAnswer) => void): void {
  const { proposal, answer } = useTableStore.getState();
  atTable((me) => {
    if (proposal) say(me, answer);
    return proposal !== null;
  });
}

export function applyStatus(targetId: string, name: string, stacks: number): void {
  atTable((me) => {
    const status = { targetId, definitionId: statusIdOf(name), name, stacks, turnsRemaining: null };
    emitGame(me, 'game:apply_status', status);
    return true;
  });
}

export function removeStatus(targetId: string, definitionId: string): void {
  atTable((me) => {
    emitGame(me, 'game:remove_status', { targetId, definitionId });
    return true;
  });
}

export function changeStatusStacks(targetId: string, definitionId: string, stackChange: 1 | -1): void {
  atTable((me) => {
    emitGame(me, 'game:modify_status_stacks', { targetId, definitionId, stackChange });
    return true;
  });
}

export const statusIdOf = (name: string) => name.toLowerCase().replace(/\s+/g, '_');
