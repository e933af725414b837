import type { GamePlayer } from '#shared/api/game-state';
import { MINUTE_MS } from '#shared/lib/dates';
import { clamp } from '#shared/lib/numbers';
import { type CommandTable, isBeingPlayed, whilePlaying } from './commands';
import type { DefenderAnswer, Match, OpenProposal } from './match';

const AMOUNT_MAX = 999;
const STACKS_MAX = 99;
const ELIMINATION_ANSWER_MS = MINUTE_MS;

const amountOf = (value: number | undefined, max = AMOUNT_MAX) => clamp(Math.trunc(value ?? 0), 0, max);

/** More than anybody needs, who attacks and poisons in one turn. */
const NEXT_PROPOSALS_MAX = 20;

function withinBounds(
  { finalDamage, counterDamage, defenderHeal }: DefenderAnswer,
  proposed: number,
): DefenderAnswer {
  return {
    finalDamage: amountOf(finalDamage, proposed),
    counterDamage: amountOf(counterDamage),
    defenderHeal: amountOf(defenderHeal, 99),
  };
}

/** Asks the next player without health whether they are out. */
export function askForElimination(match: Match): void {
  const { state, elimination } = match;
  const fallen = state.players.find(({ health, isEliminated }) => health <= 0 && !isEliminated);
  if (!fallen || elimination || !isBeingPlayed(state)) return;
  const lastHit = state.healthChangeLog.findLast(
    ({ type, targetId }) => type === 'damage' && targetId === fallen.id,
  );
  const finisher = match.seatOf(lastHit?.changedBy ?? '') ?? match.rivalOf(fallen) ?? fallen;
  match.elimination = {
    eliminatedId: fallen.id,
    eliminatedName: fallen.displayName,
    eliminatedBy: finisher.id,
    eliminatedByName: finisher.displayName,
    expiresAt: match.now() + ELIMINATION_ANSWER_MS,
  };
  match.everybody().emit('game:elimination_pending', match.elimination);
  match.countDown('elimination', ELIMINATION_ANSWER_MS, () => {
    match.everybody().emit('game:result_unconfirmed', { reason: 'elimination_unconfirmed' });
    match.finish(null, 'unconfirmed');
  });
}

/** The healthiest player of each side that still stands. */
export function sidesStanding(players: readonly GamePlayer[]): GamePlayer[] {
  const standing = players
    .filter(({ isEliminated }) => !isEliminated)
    .sort((one, other) => one.health - other.health);
  return [...new Map(standing.map((player) => [player.team ?? player.id, player])).values()];
}

function passTurn({ state, note }: Match): void {
  const { players, activePlayerIndex: before } = state;
  const following = players.map((_, step) => (before + step + 1) % players.length);
  state.activePlayerIndex = following.find((index) => !players[index]?.isEliminated) ?? before;
  state.turnNumber += 1;
  state.currentPhase = 'UPKEEP';
  note('turn_change', players[before]?.id);
}

/** Ends the match when one side is left. Whoever lost their health in the same blow is asked before that. */
function settle(match: Match): void {
  const { players, activePlayerIndex } = match.state;
  const [winner, ...others] = sidesStanding(players);
  if (!winner || (others.length === 0 && winner.health > 0)) {
    match.finish(winner?.id ?? null);
    return;
  }
  if (players[activePlayerIndex]?.isEliminated) passTurn(match);
  match.tellState();
  askForElimination(match);
}

/** The match goes on without the player while several sides stand. */
export function eliminate(match: Match, fallen: GamePlayer): void {
  if (match.elimination?.eliminatedId === fallen.id) match.stopElimination();
  fallen.isEliminated = true;
  match.note('elimination', fallen.id);
  // Nobody would answer what else was meant for them.
  const isForThem = ({ proposal }: OpenProposal) => proposal.defenderId === fallen.id;
  match.nextProposals = match.nextProposals.filter((next) => !isForThem(next));
  if (match.open && isForThem(match.open)) {
    match.everybody().emit('game:proposal_cancelled');
    openNextProposal(match);
  }
  settle(match);
}

/** Whoever lost their health, or a host who only watches, answers for them. */
function eliminationOf(match: Match, sender: Pick<GamePlayer, 'id'>) {
  const { elimination } = match;
  const mayAnswer = sender.id === elimination?.eliminatedId || match.isWatchingHost(sender.id);
  return mayAnswer ? elimination : null;
}

/** Puts the damage on the table that was proposed next. */
function openNextProposal(match: Match): void {
  const [next = null, ...others] = match.nextProposals;
  match.open = next;
  match.nextProposals = others;
  if (next) match.everybody().emit('game:damage_proposed', next.proposal);
}

function applyAnswer(match: Match, defender: GamePlayer, given: DefenderAnswer): void {
  const { open } = match;
  const attacker = match.seatOf(open?.attackerId ?? '');
  if (!open || !attacker) return;
  const { proposal } = open;
  const { finalDamage, counterDamage, defenderHeal } = withinBounds(given, proposal.amount);
  match.change(defender, attacker, 'damage', finalDamage, proposal.type);
  match.change(attacker, defender, 'damage', counterDamage, 'counter');
  match.change(defender, defender, 'heal', defenderHeal);
  gain(match, attacker, proposal.attackerHeal, proposal.attackerCpGain, proposal.attackerCardDraw);
  match.everybody().emit('game:damage_resolved');
  openNextProposal(match);
}

function gain(match: Match, player: GamePlayer, heal?: number, cp?: number, cards?: number): void {
  match.change(player, player, 'heal', amountOf(heal, 99));
  match.change(player, player, 'cp_gain', amountOf(cp, 99));
  match.change(player, player, 'card_draw', amountOf(cards, 99));
}

const optional = (name: string, value: number) => (value > 0 ? { [name]: value } : {});

export const diceThroneCommands: CommandTable = {
  'game:end_turn': whilePlaying<'game:end_turn'>((match, seat) => {
    const { state } = match;
    if (state.players[state.activePlayerIndex] !== seat) return;
    passTurn(match);
  }),

  'game:propose_damage': whilePlaying<'game:propose_damage'>((match, seat, proposed) => {
    const defender = match.seatOf(proposed.targetId);
    const amount = amountOf(proposed.amount);
    if (!defender || defender === seat || defender.isEliminated || amount === 0) return;
    if (match.nextProposals.length >= NEXT_PROPOSALS_MAX) return;
    const proposal = {
      amount,
      type: proposed.type,
      word: proposed.word.slice(0, 12),
      attackerName: seat.displayName,
      defenderName: defender.displayName,
      defenderId: defender.id,
      ...optional('attackerHeal', amountOf(proposed.attackerHeal, 99)),
      ...optional('attackerCpGain', amountOf(proposed.attackerCpGain, 99)),
      ...optional('attackerCardDraw', amountOf(proposed.attackerCardDraw, 99)),
    };
    match.nextProposals = [...match.nextProposals, { proposal, attackerId: seat.id }];
    if (!match.open) openNextProposal(match);
  }),

  'game:adjust_proposal'(match, { seat }, given) {
    const { open } = match;
    if (!seat || !open) return;
    open.answer = withinBounds(given, open.proposal.amount);
    match.everybody().emit('game:proposal_adjusted', { adjustedBy: seat.id, ...open.answer });
  },

  'game:resolve_damage': whilePlaying<'game:resolve_damage'>((match, seat, answer) => {
    if (match.open?.proposal.defenderId !== seat.id) return;
    applyAnswer(match, seat, answer);
    askForElimination(match);
  }),

  'game:send_back_proposal'(match, { seat }, { reason, ...given }) {
    const { open } = match;
    if (!seat || !open) return;
    const { amount, type } = open.proposal;
    const answer = withinBounds(given, amount);
    match.everybody().emit('game:proposal_sent_back', {
      sentBackBy: seat.displayName,
      proposal: { amount, type },
      adjustedDamage: answer.finalDamage,
      adjustedCounter: answer.counterDamage,
      adjustedHeal: answer.defenderHeal,
      reason: reason.slice(0, 100),
    });
    openNextProposal(match);
  },

  'game:cancel_proposal'(match, { seat }) {
    if (!seat || !match.open) return;
    match.everybody().emit('game:proposal_cancelled');
    openNextProposal(match);
  },

  'game:apply_effects': whilePlaying<'game:apply_effects'>((match, seat, { heal, cpGain, cardDraw }) =>
    gain(match, seat, heal, cpGain, cardDraw),
  ),

  'game:activate_ability'(match, { seat }, { abilityName, abilityType }) {
    if (!seat || !isBeingPlayed(match.state)) return;
    const data = { abilityName: abilityName.slice(0, 80), characterName: seat.characterId ?? '' };
    match.note('activate_ability', seat.id, { ...data, abilityType: abilityType.slice(0, 40) });
    match.everybody().emit('game:animation', { type: 'ability', data });
  },

  'game:apply_status': whilePlaying<'game:apply_status'>(
    (match, seat, { targetId, definitionId, ...given }) => {
      const target = match.seatOf(targetId);
      const name = given.name.trim().slice(0, 40);
      if (!target || !name) return;
      const stacks = clamp(Math.trunc(given.stacks), 1, STACKS_MAX);
      const held = target.statusEffects.find((effect) => effect.definitionId === definitionId);
      if (held) held.stacks = Math.min(STACKS_MAX, held.stacks + stacks);
      else if (target.statusEffects.length < STACKS_MAX)
        target.statusEffects.push({ definitionId, name, stacks });
      const notice = { appliedBy: seat.displayName, name, stacks, targetName: target.displayName };
      match.everybody().emit('game:status_applied', notice);
    },
  ),

  'game:remove_status': whilePlaying<'game:remove_status'>((match, _seat, { targetId, definitionId }) =>
    changeStacks(match, targetId, definitionId, -STACKS_MAX),
  ),

  'game:modify_status_stacks': whilePlaying<'game:modify_status_stacks'>(
    (match, _seat, { targetId, definitionId, stackChange }) =>
      changeStacks(match, targetId, definitionId, Math.sign(stackChange)),
  ),

  'game:confirm_elimination'(match, sender) {
    const elimination = eliminationOf(match, sender);
    const fallen = match.seatOf(elimination?.eliminatedId ?? '');
    if (fallen) eliminate(match, fallen);
  },

  'game:cancel_elimination'(match, sender) {
    const elimination = eliminationOf(match, sender);
    const risen = match.seatOf(elimination?.eliminatedId ?? '');
    if (!risen) return;
    match.stopElimination();
    match.change(risen, risen, 'heal', 1);
    settle(match);
  },
};

function changeStacks(match: Match, targetId: string, definitionId: string, by: number): void {
  const target = match.seatOf(targetId);
  const effect = target?.statusEffects.find((held) => held.definitionId === definitionId);
  if (!target || !effect) return;
  effect.stacks = Math.min(STACKS_MAX, effect.stacks + by);
  if (effect.stacks > 0) return;
  target.statusEffects = target.statusEffects.filter((held) => held !== effect);
  match.everybody().emit('game:status_removed', { name: effect.name, targetName: target.displayName });
}
