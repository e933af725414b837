import { randomUUID } from 'node:crypto';
import type {
  CameraSettings,
  DamageProposal,
  DefenderAnswer,
  EliminationPending,
  GameChatMessage,
  GameLogEvent,
  ReplayMarker,
  ResultDeclaration,
} from '#shared/api/game-events';
import type {
  GamePlayer,
  GameState,
  HealthChange,
  HealthChangeType,
  LoggedDamageType,
} from '#shared/api/game-state';
import { GAME_CHAT_LINES_KEPT } from '#shared/chat/message-limits';
import type { MessageShareCard } from '#shared/chat/segments';
import { CP_MAX } from '#shared/dice-throne/combat-points';
import { rivalsOf } from '#shared/games/sides';
import { SECOND_MS } from '#shared/lib/dates';
import { clamp } from '#shared/lib/numbers';
import { attemptLimit } from '../../core/attempt-limit';
import type { Clock } from '../../core/clock';
import type { GameNamespace } from '../game-namespace';
import type { GameRoom } from '../game-rooms';
import type { MatchEvidence } from '../match-evidence';
import { firstState } from './first-state';
import type { Moment } from './moments';
import type { ScoreChange } from './score-steps';

/** Proposed damage that the defender hasn't accepted yet. */
export interface OpenProposal {
  proposal: DamageProposal;
  attackerId: string;
  /** The current values, if either player has adjusted the proposal. */
  answer?: DefenderAnswer;
  /** All adjustments, the newest last. */
  changes?: readonly ProposalChange[];
  /** When the proposal became the open one after another; undefined if none was before it. */
  followedAt?: number;
}

/**
 * One adjustment: `given` are the values that the player sent, `answer` the result together with the other player's
 * changes.
 */
export interface ProposalChange {
  playerId: string;
  given: DefenderAnswer;
  answer: DefenderAnswer;
  at: number;
}

interface MadeChange extends Pick<HealthChange, 'amount' | 'damageType'> {
  type: HealthChangeType;
  target: GamePlayer;
  by: Pick<GamePlayer, 'id' | 'displayName'>;
  /** Health before the change; for a change of combat points, those. */
  before: number;
}

export interface Surroundings {
  io: GameNamespace;
  time: Clock;
  nameOf(playerId: string): string;
  /** Returns the checked text, or throws a refusal if the player is muted. */
  spoken(playerId: string, text: string): string;
  /** Preview cards for what is shared in a message. */
  cardsIn(text: string): MessageShareCard[];
  /** Called when the match has ended, so that players can no longer return to it. */
  onFinished(match: Match): void;
  /** Called when the host has undone the end. */
  onResumed(match: Match): void;
  news: { tellState(match: Match): void; tellLine(match: Match, line: GameChatMessage): void };
}

/** Questions that wait for a player's answer. */
interface Questions {
  openProposal: OpenProposal | null;
  /** Proposals that wait for the open one to be settled, the oldest first. */
  nextProposals: readonly OpenProposal[];
  elimination: EliminationPending | null;
  declaration: ResultDeclaration | null;
  timer: { startedBy: string; targetId: string; endsAt: number } | null;
}

const NOTHING_OPEN: Readonly<Questions> = {
  openProposal: null,
  nextProposals: [],
  elimination: null,
  declaration: null,
  timer: null,
};

/** More than a long match needs. The change log is sent with every state, so its size must be limited. */
const CHANGES_KEPT = 1000;

/** The socket room of everybody who sees the table, players and watchers. */
export const audienceOf = ({ id }: GameRoom) => `audience of ${id}`;

/** One match: the state that everybody sees, and everything else that the service needs to run it. */
export function openMatch(room: GameRoom, surroundings: Surroundings) {
  const { io, time, nameOf, spoken, cardsIn, onFinished, onResumed, news } = surroundings;
  const state: GameState = firstState(room, nameOf);
  const log: (GameLogEvent & { at: number })[] = [];
  const markers: ReplayMarker[] = [];
  /** Name of a running countdown → the function that stops it. */
  const countdowns = new Map<string, () => void>();

  const everybody = () => io.to(audienceOf(room));
  const seatOf = (playerId: string) => state.players.find(({ id }) => id === playerId) ?? null;

  const match = {
    room,
    state,
    log,
    markers,
    /** Marker id → the state of the game at that marker. */
    moments: new Map<string, Moment>(),
    ...(NOTHING_OPEN as Questions),
    /** Oldest first. */
    chat: [] as GameChatMessage[],
    /** Receipts for the safety captures that the players' clients have stored. */
    receipts: new Map<string, MatchEvidence['receipts'][number]>(),
    /**
     * True while a reported tournament result waits for confirmation. Until then nobody forfeits by being disconnected.
     */
    isReported: false,
    /** Ids of the players who want a rematch. */
    rematch: new Set<string>(),
    /** The code of the rematch's room; empty without one. */
    nextRoom: '',
    /** "<player id> <tracker>" → the latest changes of this value in a card game. */
    scoreChanges: new Map<string, readonly ScoreChange[]>(),
    /** Player id → their choice in the roll-off. */
    choices: new Map<string, string>(),
    /** Player id → the settings of their board camera. */
    cameras: new Map<string, CameraSettings>(),
    /** Rate limits for each player's chat messages and visual effects. */
    pace: {
      lines: attemptLimit(time.now, {
        most: 20,
        withinMs: 10 * SECOND_MS,
        message: 'Slow down a little.',
      }),
      effects: attemptLimit(time.now, { most: 12, withinMs: 10 * SECOND_MS }),
    },
    now: () => time.now().getTime(),

    everybody,
    /** Everybody except the clients of one player. */
    others: (playerId: string) => everybody().except(playerId),
    one: (playerId: string) => io.to(playerId),
    tellState(): void {
      everybody().emit('game:state', state);
      news.tellState(match);
    },
    admit: (connection: { join(name: string): unknown }) => connection.join(audienceOf(room)),

    seatOf,
    /** The opponent whose turn it is, or else the first one. */
    rivalOf(player: GamePlayer): GamePlayer | null {
      const rivals = rivalsOf(player, state.players).filter(({ isEliminated }) => !isEliminated);
      return rivals.find((rival) => rival === state.players[state.activePlayerIndex]) ?? rivals[0] ?? null;
    },
    spoken,
    nameOf: (playerId: string) => seatOf(playerId)?.displayName ?? nameOf(playerId),

    /** True for a host who doesn't play in the match. */
    isWatchingHost: (playerId: string) => playerId === state.hostId && !seatOf(playerId),
    /** The host can give players the same control by making them announcers. */
    mayProduce: (playerId: string) => match.isWatchingHost(playerId) || state.announcerIds.includes(playerId),
    producers: () => io.to([state.hostId, ...state.announcerIds].filter(match.mayProduce)),

    say(senderId: string, said: Pick<GameChatMessage, 'type' | 'text' | 'cardShare'>): void {
      const shares = cardsIn(said.text);
      const message = {
        id: randomUUID(),
        senderId,
        senderName: match.nameOf(senderId),
        timestamp: match.now(),
        ...said,
        ...(shares.length > 0 && { meta: { shares, mentions: [] } }),
      };
      match.chat = [...match.chat, message].slice(-GAME_CHAT_LINES_KEPT);
      everybody().emit('game:chat', message);
      news.tellLine(match, message);
    },

    /** Posts a system message that only one player sees. */
    whisper(playerId: string, text: string): void {
      const line = { id: randomUUID(), senderId: 'system', senderName: 'System', type: 'system' };
      io.to(playerId).emit('game:chat', { ...line, text, timestamp: match.now() });
    },

    note(
      eventType: string,
      playerId: string | undefined,
      data: Record<string, unknown> = {},
      targetId?: string,
    ): void {
      const { turnNumber, currentPhase: phase } = state;
      log.push({
        at: match.now(),
        eventType,
        turnNumber,
        phase,
        ...(playerId && { playerId }),
        ...(targetId && { targetId }),
        data,
      });
    },

    /**
     * Changes health or combat points within their limits and writes the actual change to the log, from which all
     * statistics of the match are computed. Eliminated players don't change.
     */
    change(
      target: GamePlayer,
      by: GamePlayer,
      type: HealthChangeType,
      wanted: number,
      damageType?: LoggedDamageType,
    ): void {
      if (wanted <= 0 || target.isEliminated) return;
      const field = type === 'cp_gain' ? 'cp' : 'health';
      const before = target[field];
      if (type === 'damage') target.health = Math.max(0, before - wanted);
      if (type === 'heal') target.health = Math.min(Math.max(target.maxHealth, before), before + wanted);
      if (type === 'cp_gain') target.cp = clamp(before + wanted, 0, CP_MAX);
      // Cards are drawn physically, so there is no value to change, only an entry in the log.
      const amount = type === 'card_draw' ? wanted : Math.abs(target[field] - before);
      if (amount === 0) return;
      match.logChange({ target, by, type, amount, before, damageType });
      match.note(type === 'damage' ? 'damage_dealt' : type, by.id, { amount }, target.id);
    },

    /** Sets a player's health directly, to correct a mistake, and logs the difference. */
    setHealth(target: GamePlayer, health: number, byId: string): void {
      const before = target.health;
      if (health === before) return;
      target.health = health;
      const by = { id: byId, displayName: match.nameOf(byId) };
      const type = health < before ? 'damage' : 'heal';
      match.logChange({ target, by, type, amount: Math.abs(health - before), before });
    },

    /** Adds the change to the list that all players see. */
    logChange({ target, by, type, amount, before, damageType }: MadeChange): void {
      state.healthChangeLog.push({
        id: randomUUID(),
        type,
        targetId: target.id,
        targetName: target.displayName,
        changedBy: by.id,
        changedByName: by.displayName,
        amount,
        ...(damageType && { damageType }),
        healthBefore: before,
        healthAfter: target[type === 'cp_gain' ? 'cp' : 'health'],
        turnNumber: state.turnNumber,
        timestamp: match.now(),
      });
      if (state.healthChangeLog.length > CHANGES_KEPT) state.healthChangeLog.shift();
    },

    /** Runs `task` after `ms`, unless the countdown is stopped or started again under the same name. */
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

    /** Ends the match. The winner is null for a draw or an unconfirmed result. */
    finish(winnerId: string | null, resultStatus: 'confirmed' | 'unconfirmed' = 'confirmed'): void {
      if (state.isFinished) return;
      for (const stop of countdowns.values()) stop();
      countdowns.clear();
      Object.assign(state, { isFinished: true, winnerId, resultStatus });
      if (match.openProposal) everybody().emit('game:proposal_cancelled');
      Object.assign(match, NOTHING_OPEN);
      match.note('game_end', winnerId ?? undefined);
      everybody().emit('game:finished', { ...(winnerId && { winnerId }), resultStatus });
      match.tellState();
      onFinished(match);
    },
    /**
     * Undoes the end of the match, if it has ended. Restore eliminated players before calling this, as disconnected
     * players only get time to return if they aren't eliminated.
     */
    resume(): void {
      if (!state.isFinished) return;
      // Clients still show the questions that were open when the match ended.
      for (const over of [
        'game:timer_cancelled',
        'game:result_rejected',
        'game:elimination_cancelled',
      ] as const)
        everybody().emit(over);
      if (match.rematch.size > 0) {
        match.rematch.clear();
        match.isReported = false;
        everybody().emit('game:rematch_requested', { accepted: [], total: state.players.length });
      }
      Object.assign(state, { isFinished: false, winnerId: null, resultStatus: undefined });
      onResumed(match);
    },
    /** Makes the result final, because something else is already based on it. */
    seal(): void {
      if (!state.isFinished || state.isFinal) return;
      state.isFinal = true;
      match.tellState();
    },

    stopElimination(): void {
      if (!match.elimination) return;
      match.stopCountdown('elimination');
      match.elimination = null;
      everybody().emit('game:elimination_cancelled');
    },
    /** Cancels all open questions, because the game has changed since they were asked. */
    dropQuestions(): void {
      match.stopElimination();
      for (const countdown of ['result', 'timer']) match.stopCountdown(countdown);
      if (match.openProposal) everybody().emit('game:proposal_cancelled');
      if (match.declaration) everybody().emit('game:result_rejected');
      if (match.timer) everybody().emit('game:timer_cancelled');
      Object.assign(match, NOTHING_OPEN);
    },
  };
  return match;
}

export type Match = ReturnType<typeof openMatch>;
