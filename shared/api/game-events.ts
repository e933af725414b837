import { DamageType } from '#shared/dice-throne/damage-types';
import { TURN_PHASE_ORDER } from '#shared/dice-throne/turn-phases';
import {
  anything,
  flag,
  givenNumber,
  id,
  list,
  map,
  nothing,
  number,
  oneOf,
  optional,
  picture,
  type Read,
  record,
  text,
} from '#shared/lib/reading';
import type { EventsOf } from './events';
import { GameState, GameTrackers } from './game-state';
import { PeerCommands, PeerEvents } from './peer-signalling';

/** Events and commands on the connection of a game room. The service answers each command with the new room state. */

const damageType = oneOf(Object.values(DamageType), DamageType.NORMAL);

/** An animation shown over the table, for example for damage. */
export const VisualEffect = record({ type: id, data: map(anything) });
export type VisualEffect = Read<typeof VisualEffect>;

export const PingNotice = record({
  from: text,
  fromName: text,
  /** Distinguishes one ping from the next. */
  timestamp: number,
});
export type PingNotice = Read<typeof PingNotice>;

export const EliminationPending = record({
  eliminatedId: text,
  eliminatedName: text,
  eliminatedBy: text,
  eliminatedByName: text,
  /** Time at which the game ends without a result if nobody answers. */
  expiresAt: optional(number),
});
export type EliminationPending = Read<typeof EliminationPending>;

const result = oneOf(['win', 'loss']);

export const ResultDeclaration = record({
  declaredBy: text,
  declaredByName: text,
  /** The result from the point of view of the player who declares it. */
  result,
});
export type ResultDeclaration = Read<typeof ResultDeclaration>;

/** Health and combat points that the attacker gains from an attack. */
const ATTACKER_GAINS = {
  attackerHeal: optional(number),
  attackerCpGain: optional(number),
  attackerCardDraw: optional(number),
};

/** Damage that the defender has yet to confirm. */
export const DamageProposal = record({
  amount: number,
  type: damageType,
  /** The word shown when the damage hits, such as "POW". */
  word: text,
  attackerName: text,
  defenderName: text,
  /** Only this player may confirm the damage. */
  defenderId: text,
  ...ATTACKER_GAINS,
});
export type DamageProposal = Read<typeof DamageProposal>;

export const CardShare = record({ imageUrl: picture, title: text, subtitle: text });
export type CardShare = Read<typeof CardShare>;

export const GameChatMessage = record({
  /** The id used to report the message. */
  id: text,
  /** "system" for messages that no player wrote. */
  senderId: text,
  senderName: text,
  text,
  timestamp: number,
  /** "system", "detection" and "card_share" have a look of their own. */
  type: text,
  cardShare: optional(CardShare),
  /** Details of shares and mentions. */
  meta: optional(map(anything)),
});
export type GameChatMessage = Read<typeof GameChatMessage>;

export const GameLogEvent = record({
  eventType: text,
  turnNumber: number,
  phase: text,
  playerId: optional(text),
  targetId: optional(text),
  data: map(anything),
});
export type GameLogEvent = Read<typeof GameLogEvent>;

/** Maximum length in characters. */
export const MARKER_LABEL_MAX = 60;

export const ReplayMarker = record({
  id: text,
  label: text,
  createdBy: text,
  timestamp: number,
  turnNumber: number,
  phase: text,
});
export type ReplayMarker = Read<typeof ReplayMarker>;

/** The defender's answer to a damage proposal. */
const DEFENDER_ANSWER = { finalDamage: number, counterDamage: number, defenderHeal: number };
export type DefenderAnswer = Record<keyof typeof DEFENDER_ANSWER, number>;

/** How a player's board camera is oriented, or that the player has none. */
const CAMERA_SETTINGS = record({ mirrored: flag, flippedVertical: flag, isMissing: optional(flag) });
export type CameraSettings = Read<typeof CAMERA_SETTINGS>;

export const GameServerEvents = {
  'game:state': GameState,
  'game:error': record({ code: text, message: text }),
  'game:trackers': record({ trackers: GameTrackers }),
  'game:rolloff_started': record({ method: text, winnerChooses: flag }),
  'game:rolloff_result': record({ method: text, winnerChooses: flag, winnerId: text }),
  'game:rolloff_tie': record({ method: text }),
  'game:finished': record({ winnerId: optional(text), resultStatus: optional(text) }),
  'game:event_log': record({ events: list(GameLogEvent) }),
  'game:replay_markers': record({ markers: list(ReplayMarker) }),
  'game:animation': VisualEffect,
  'game:chat': GameChatMessage,
  'game:chat_error': record({ error: text }),
  'game:timer_started': record({ startedBy: text, targetId: text, endsAt: number }),
  'game:timer_expired': nothing,
  'game:timer_cancelled': nothing,
  'game:ping': PingNotice,
  'game:elimination_pending': EliminationPending,
  'game:elimination_cancelled': nothing,
  'game:result_declared': ResultDeclaration,
  'game:result_rejected': nothing,
  'game:result_unconfirmed': optional(record({ reason: optional(text) })),
  'game:rematch_requested': record({ accepted: list(text), total: number }),
  'game:rematch_ready': record({ roomCode: id }),
  'game:player_disconnected': record({ playerId: text }),
  'game:disconnect_timer': record({ playerName: text }),
  'game:disconnect_forfeit': record({ forfeitedName: text }),
  'game:player_reconnected': record({ playerName: text }),
  'game:damage_proposed': DamageProposal,
  'game:damage_resolved': nothing,
  'game:proposal_cancelled': nothing,
  'game:proposal_sent_back': record({
    /** A display name. */
    sentBackBy: text,
    proposal: record({ amount: number, type: damageType }),
    adjustedDamage: optional(number),
    adjustedCounter: optional(number),
    adjustedHeal: optional(number),
    reason: optional(text),
  }),
  /** A player id. */
  'game:proposal_adjusted': record({ adjustedBy: text, ...DEFENDER_ANSWER }),
  'game:camera_settings': record({ playerId: text, ...CAMERA_SETTINGS.fields }),
  'game:upkeep_resolved': record({
    playerName: text,
    damage: number,
    healing: number,
    removedEffects: list(text),
  }),
  /** A display name. */
  'game:status_applied': record({ appliedBy: text, name: text, stacks: number, targetName: text }),
  'game:status_removed': record({ name: text, targetName: text }),
  ...PeerEvents,
};
export type GameServerEvents = EventsOf<typeof GameServerEvents>;

/** Every command names its room and its sender, but the service identifies the sender by the connection's session. */
function command<Fields extends Parameters<typeof record>[0]>(fields: Fields) {
  return record({ roomCode: id, playerId: text, ...fields });
}

const plain = command({});

export const GameCommands = {
  'game:join': plain,
  'game:end_turn': plain,
  'game:start_timer': plain,
  'game:stop_timer': plain,
  'game:ping': plain,
  'game:confirm_elimination': plain,
  /** The player continues with 1 HP. */
  'game:cancel_elimination': plain,
  'game:declare_result': command({ result }),
  'game:confirm_result': command({ accepted: flag }),
  'game:request_rematch': plain,
  'game:tracker_set': command({ targetId: id, tracker: id, value: number }),
  'game:rolloff_start': command({ method: text }),
  /** "rock", "paper" or "scissors" if the roll-off is played that way. */
  'game:rolloff_submit': command({ value: optional(text) }),
  'game:pregame_ready': command({ cameraAreas: list(text) }),
  'game:pregame_begin': plain,
  'game:activate_ability': command({
    /** The slot number of the ability. */
    abilityId: text,
    abilityName: text,
    abilityType: text,
    damage: number,
    damageType,
  }),
  'game:share_card_link': command(CardShare.fields),
  'game:host_set_phase': command({ phase: oneOf(TURN_PHASE_ORDER) }),
  'game:host_set_health': command({ targetId: id, health: givenNumber }),
  'game:host_set_cp': command({ targetId: id, cp: givenNumber }),
  'game:host_set_turn': command({ activePlayerIndex: givenNumber, turnNumber: givenNumber }),
  'game:host_undo_finish': plain,
  'game:host_get_log': plain,
  'game:mark_replay': command({ label: text }),
  'game:remove_marker': command({ markerId: id }),
  'game:get_markers': plain,
  'game:jump_to_marker': command({ markerId: id }),
  'game:add_announcer': command({ announcerId: id }),
  'game:remove_announcer': command({ announcerId: id }),
  'game:trigger_animation': command({ animation: VisualEffect }),
  'game:chat': command({ text }),
  'game:propose_damage': command({
    targetId: id,
    amount: number,
    type: damageType,
    word: text,
    ...ATTACKER_GAINS,
  }),
  'game:apply_effects': command({
    heal: optional(number),
    cpGain: optional(number),
    cardDraw: optional(number),
  }),
  'game:adjust_proposal': command(DEFENDER_ANSWER),
  'game:resolve_damage': command(DEFENDER_ANSWER),
  'game:send_back_proposal': command({ reason: text, ...DEFENDER_ANSWER }),
  'game:cancel_proposal': plain,
  'game:apply_status': command({
    targetId: id,
    definitionId: id,
    name: text,
    stacks: number,
    turnsRemaining: anything,
  }),
  'game:remove_status': command({ targetId: id, definitionId: id }),
  'game:modify_status_stacks': command({ targetId: id, definitionId: id, stackChange: number }),
  'game:camera_settings': command(CAMERA_SETTINGS.fields),
  /** A safety capture was stored on the player's device. */
  'game:capture_receipt': record({ roomCode: id, seq: number, sha256: text, capturedAt: number }),
  'game:observe': record({ roomCode: id, observerId: text }),
  'game:stop_observe': record({ roomCode: id, observerId: text }),
  ...PeerCommands,
};
export type GameCommands = EventsOf<typeof GameCommands>;
