import { randomUUID } from 'node:crypto';
import type {
  CardShare,
  DamageProposal,
  EliminationPending,
  GameLogEvent,
  ReplayMarker,
  ResultDeclaration,
} from '#shared/api/game-events';
import type { GamePlayer, GameState, HealthChange } from '#shared/api/game-state';
import { CP_MAX } from '#shared/dice-throne/combat-points';
import { clamp } from '#shared/lib/numbers';
import type { Clock } from '../../core/clock';
import type { GameNamespace } from '../game-namespace';
import type { GameRoom } from '../game-rooms';
import { firstState } from './first-state';

/** Damage that waits for its defender, and how it was changed since. */
export interface OpenProposal {
  proposal: DamageProposal;
  attackerId: string;
}

export interface Surroundings {
  io: GameNamespace;
  time: Clock;
  nameOf(playerId: string): string;
  /** The match is over, and nobody can come back to it. */
  onFinished(match: Match): void;
}

const audienceOf = ({ code }: GameRoom) => `audience of ${code}`;

/** One match at its table: the state that everybody sees, and what else waits for an answer. */
export function openMatch(room: GameRoom, { io, time, nameOf, onFinished }: Surroundings) {
  const state: GameState = firstState(room, nameOf);
  const log: GameLogEvent[] = [];
  const markers: ReplayMarker[] = [];
  /** Stops each running countdown by its name. */
  const countdowns = new Map<string, () => void>();

  const everybody = () => io.to(audienceOf(room));
  const seatOf = (playerId: string) => state.players.find(({ id }) => id === playerId) ?? null;

  const match = {
    room,
    state,
    log,
    markers,
    open: null as OpenProposal | null,
    elimination: null as EliminationPending | null,
    declaration: null as ResultDeclaration | null,
    timer: null as { startedBy: string; targetId: string; endsAt: number } | null,
    /** Who wrote which message, by its id. */
    authors: new Map<string, string>(),
    /** Who wants to play again. */
    rematch: new Set<string>(),
    /** What players chose in the roll-off. */
    choices: new Map<string, string>(),
    /** How the board cameras stand, by player id. */
    cameras: new Map<string, { mirrored: boolean; flippedVertical: boolean }>(),
    now: () => time.now().getTime(),

    everybody,
    /** All but the pages of one player. */
    others: (playerId: string) => everybody().except(playerId),
    one: (playerId: string) => io.to(playerId),
    tellState: () => void everybody().emit('game:state', state),
    admit: (connection: { join(name: string): unknown }) => connection.join(audienceOf(room)),

    seatOf,
    rivalOf: (playerId: string) => state.players.find(({ id }) => id !== playerId) ?? null,
    nameOf: (playerId: string) => seatOf(playerId)?.displayName ?? nameOf(playerId),

    /** Whoever runs the match without playing in it. */
    mayProduce: (playerId: string) =>
      !seatOf(playerId) && (playerId === state.hostId || state.announcerIds.includes(playerId)),
    producers: () => io.to([state.hostId, ...state.announcerIds]),

    say(senderId: string, message: { type: string; text: string; cardShare?: CardShare }): void {
      const id = randomUUID();
      match.authors.set(id, senderId);
      everybody().emit('game:chat', {
        id,
        senderId,
        senderName: match.nameOf(senderId),
        timestamp: match.now(),
        ...message,
      });
    },

    note(eventType: string, playerId: string | undefined, data: Record<string, unknown> = {}): void {
      const { turnNumber, currentPhase: phase } = state;
      log.push({ eventType, turnNumber, phase, ...(playerId && { playerId }), data });
    },

    /** Changes health or combat points within their bounds, and writes it into the match's log. */
    change(
      target: GamePlayer,
      by: GamePlayer,
      type: HealthChange['type'],
      amount: number,
      damageType?: HealthChange['damageType'],
    ): void {
      if (amount <= 0) return;
      const field = type === 'cp_gain' ? 'cp' : 'health';
      const before = target[field];
      if (type === 'damage') target.health = Math.max(0, before - amount);
      if (type === 'heal') target.health = Math.min(Math.max(target.maxHealth, before), before + amount);
      if (type === 'cp_gain') target.cp = clamp(before + amount, 0, CP_MAX);
      state.healthChangeLog?.push({
        id: randomUUID(),
        type,
        targetId: target.id,
        targetName: target.displayName,
        changedBy: by.id,
        changedByName: by.displayName,
        amount,
        ...(damageType && { damageType }),
        healthBefore: before,
        healthAfter: target[field],
        turnNumber: state.turnNumber,
        timestamp: match.now(),
      });
      match.note(type === 'damage' ? 'damage_dealt' : type, by.id, { amount, target: target.displayName });
    },

    /** Runs the task then, unless the countdown is stopped or started anew. */
    countDown(name: string, ms: number, task: () => void): void {
      match.stopCountdown(name);
      countdowns.set(
        name,
        time.after(ms, () => {
          countdowns.delete(name);
          task();
        }),
      );
    },
    stopCountdown(name: string): boolean {
      countdowns.get(name)?.();
      return countdowns.delete(name);
    },

    /** Null when nobody won, or nobody confirmed who did. */
    finish(winnerId: string | null, resultStatus: 'confirmed' | 'unconfirmed' = 'confirmed'): void {
      if (state.isFinished) return;
      for (const stop of countdowns.values()) stop();
      countdowns.clear();
      Object.assign(state, { isFinished: true, winnerId, resultStatus });
      Object.assign(match, { open: null, elimination: null, declaration: null, timer: null });
      match.note('game_end', winnerId ?? undefined);
      everybody().emit('game:finished', { ...(winnerId && { winnerId }), resultStatus });
      match.tellState();
      onFinished(match);
    },
  };
  return match;
}

export type Match = ReturnType<typeof openMatch>;
