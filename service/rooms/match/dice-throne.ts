import type { DefenderAnswer } from '#shared/api/game-events';
import type { GamePlayer } from '#shared/api/game-state';
import { HERO_ROSTER } from '#shared/codex/roster';
import { SECOND_MS } from '#shared/lib/dates';
import { changedFields, isSame } from '#shared/lib/merging';
import { clamp } from '#shared/lib/numbers';
import { type CommandTable, isBeingPlayed, whilePlaying } from './commands';
import { askForElimination } from './elimination';
import { givenName } from './given-names';
import type { Match, OpenProposal } from './match';
import { passTurn } from './pass-turn';
import { openNextProposal, proposalFor } from './proposal-queue';

const AMOUNT_MAX = 999;
/** The limit for healing, combat points and cards gained at once. */
const GAIN_MAX = 99;

const amountOf = (value: number | undefined, max = AMOUNT_MAX) => clamp(Math.trunc(value ?? 0), 0, max);

/** More than a player needs for all attacks and effects of a turn. */
const NEXT_PROPOSALS_MAX = 20;

function withinBounds(
  { finalDamage, counterDamage, defenderHeal }: DefenderAnswer,
  proposed: number,
): DefenderAnswer {
  return {
    finalDamage: amountOf(finalDamage, proposed),
    counterDamage: amountOf(counterDamage),
    defenderHeal: amountOf(defenderHeal, GAIN_MAX),
  };
}

/** How long after a change the other player may still send values based on the old ones. */
const CROSSING_MS = 2 * SECOND_MS;

/** When no change has followed for this long, the final values are sent to both players. */
const SETTLED_MS = SECOND_MS;

/** All values that the player's client may have shown when they made their latest change. */
function shownTo(playerId: string, { proposal, changes = [] }: OpenProposal, now: number): DefenderAnswer[] {
  const own = changes.findLast((change) => change.playerId === playerId);
  const since = changes.slice(own ? changes.indexOf(own) + 1 : 0);
  const first = { finalDamage: proposal.amount, counterDamage: 0, defenderHeal: 0 };
  const shown = [own?.given ?? first, own?.answer ?? first, ...since.map(({ answer }) => answer)];
  const replacedAt = [own ? own.at + SETTLED_MS : 0, ...since.map(({ at }) => at)];
  return shown.filter((_, index) => now - (replacedAt[index] ?? now) < CROSSING_MS);
}

/**
 * Clients send all three values, although the player changes one at a time. So find the value that changed against what
 * the client showed, and apply only that: the others may be outdated, and would undo a simultaneous change by the other
 * player.
 */
function adjust(match: Match, open: OpenProposal, playerId: string, given: DefenderAnswer): void {
  const { changes = [] } = open;
  const at = match.now();
  const steps = shownTo(playerId, open, at).map((shown) => changedFields(given, shown));
  const step = steps.findLast((fields) => Object.keys(fields).length <= 1) ?? given;
  const answer = { ...given, ...open.answer, ...step };
  open.answer = answer;
  open.changes = [...changes, { playerId, given, answer, at }];
  match.everybody().emit('game:proposal_adjusted', { adjustedBy: playerId, ...answer });

  const hasCrossed =
    !isSame(given, answer) ||
    changes.some((change) => change.playerId !== playerId && at - change.at < CROSSING_MS);
  if (!match.stopCountdown('adjusted') && !hasCrossed) return;
  // Clients ignore the echo of their own player's adjustments, so after simultaneous changes they could show different
  // values.
  match.countDown('adjusted', SETTLED_MS, () => {
    if (match.openProposal !== open) return;
    match.everybody().emit('game:proposal_adjusted', { adjustedBy: '', ...answer });
    // This event may cross another adjustment, whose client then shows these values instead of its own.
    open.changes = [...(open.changes ?? []), { playerId: '', given: answer, answer, at: match.now() }];
  });
}

function applyAnswer(match: Match, defender: GamePlayer, given: DefenderAnswer): void {
  const { openProposal } = match;
  const attacker = match.seatOf(openProposal?.attackerId ?? '');
  if (!openProposal || !attacker) return;
  const { proposal } = openProposal;
  const { finalDamage, counterDamage, defenderHeal } = withinBounds(given, proposal.amount);
  match.change(defender, attacker, 'damage', finalDamage, proposal.type);
  match.change(attacker, defender, 'damage', counterDamage, 'counter');
  match.change(defender, defender, 'heal', defenderHeal);
  gain(match, attacker, proposal.attackerHeal, proposal.attackerCpGain, proposal.attackerCardDraw);
  match.everybody().emit('game:damage_resolved');
  openNextProposal(match);
}

function gain(match: Match, player: GamePlayer, heal?: number, cp?: number, cards?: number): void {
  match.change(player, player, 'heal', amountOf(heal, GAIN_MAX));
  match.change(player, player, 'cp_gain', amountOf(cp, GAIN_MAX));
  match.change(player, player, 'card_draw', amountOf(cards, GAIN_MAX));
}

const optional = (name: string, value: number) => (value > 0 ? { [name]: value } : {});

export const diceThroneCommands: CommandTable = {
  ...whilePlaying({
    'game:end_turn'(match, seat) {
      const { state } = match;
      if (state.players[state.activePlayerIndex] !== seat) return;
      passTurn(match);
    },
    'game:propose_damage'(match, seat, proposed) {
      const defender = match.seatOf(proposed.targetId);
      const amount = amountOf(proposed.amount);
      if (!defender || defender === seat || defender.isEliminated || amount === 0) return;
      if (match.nextProposals.length >= NEXT_PROPOSALS_MAX) return;
      const proposal = {
        amount,
        type: proposed.type,
        word: givenName(match, seat.id, proposed.word.slice(0, 12)),
        attackerName: seat.displayName,
        defenderName: defender.displayName,
        defenderId: defender.id,
        ...optional('attackerHeal', amountOf(proposed.attackerHeal, GAIN_MAX)),
        ...optional('attackerCpGain', amountOf(proposed.attackerCpGain, GAIN_MAX)),
        ...optional('attackerCardDraw', amountOf(proposed.attackerCardDraw, GAIN_MAX)),
      };
      match.nextProposals = [...match.nextProposals, { proposal, attackerId: seat.id }];
      if (!match.openProposal) openNextProposal(match);
    },
    'game:resolve_damage'(match, seat, answer) {
      if (proposalFor(match, seat.id)?.proposal.defenderId !== seat.id) return;
      applyAnswer(match, seat, answer);
      askForElimination(match);
    },
    'game:apply_effects': (match, seat, { heal, cpGain, cardDraw }) =>
      gain(match, seat, heal, cpGain, cardDraw),
  }),

  'game:adjust_proposal'(match, { seat }, given) {
    const open = seat && proposalFor(match, seat.id);
    if (open) adjust(match, open, seat.id, withinBounds(given, open.proposal.amount));
  },
  'game:send_back_proposal'(match, { seat }, { reason, ...given }) {
    const open = seat && proposalFor(match, seat.id);
    if (!open) return;
    const { amount, type } = open.proposal;
    const answer = withinBounds(given, amount);
    match.everybody().emit('game:proposal_sent_back', {
      sentBackBy: seat.displayName,
      proposal: { amount, type },
      adjustedDamage: answer.finalDamage,
      adjustedCounter: answer.counterDamage,
      adjustedHeal: answer.defenderHeal,
      reason: givenName(match, seat.id, reason.slice(0, 100)),
    });
    openNextProposal(match);
  },
  'game:cancel_proposal'(match, { seat }) {
    if (!seat || !proposalFor(match, seat.id)) return;
    match.everybody().emit('game:proposal_cancelled');
    openNextProposal(match);
  },
  'game:activate_ability'(match, { seat }, { abilityName, abilityType }) {
    if (!seat || !isBeingPlayed(match.state)) return;
    const hero = HERO_ROSTER.find(({ slug }) => slug === seat.characterId);
    const data = {
      abilityName: givenName(match, seat.id, abilityName.slice(0, 80)),
      characterName: hero?.name ?? '',
    };
    const type = givenName(match, seat.id, abilityType.slice(0, 40));
    match.note('activate_ability', seat.id, { ...data, abilityType: type });
    match.everybody().emit('game:animation', { type: 'ability', data });
  },
};
