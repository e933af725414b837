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

/** Damage that waits for its defender. */
export interface OpenProposal {
  proposal: DamageProposal;
  attackerId: string;
  /** How it was changed since, if it was. */
  answer?: DefenderAnswer;
  /** Every change of `answer`, the newest last. */
  changes?: readonly ProposalChange[];
  /** When it took the place of another proposal, if it did. */
  followedAt?: number;
}

/** A player sent `given`, and `answer` is what that came to together with the other player's changes. */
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
  /** Health, or combat points when those have changed. */
  before: number;
}

export interface Surroundings {
  io: GameNamespace;
  time: Clock;
  nameOf(playerId: string): string;
  /** Reads what a player says, or refuses it. */
  spoken(playerId: string, text: string): string;
  /** What is shared in a message. */
  cardsIn(text: string): MessageShareCard[];
  /** The match is over, and nobody can come back to it. */
  onFinished(match: Match): void;
  /** A host has taken the end back. */
  onResumed(match: Match): void;
  news: { tellState(match: Match): void; tellLine(match: Match, line: GameChatMessage): void };
}

/** What waits for an answer. */
interface Questions {
  openProposal: OpenProposal | null;
  /** What was proposed meanwhile, the first to come first. */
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

/** More than a long evening brings. All of it comes with every move, and pages that read much more stand still. */
const CHANGES_KEPT = 1000;

/** Where everybody is reached who sees the table. */
export const audienceOf = ({ id }: GameRoom) => `audience of ${id}`;

/** One match at its table: the state that everybody sees, and what else waits for an answer. */
export function openMatch(room: GameRoom, surroundings: Surroundings) {
  const { io, time, nameOf, spoken, cardsIn, onFinished, onResumed, news } = surroundings;
  const state: GameState = firstState(room, nameOf);
  const log: (GameLogEvent & { at: number })[] = [];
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
    /** How the game stood at each marker, by its id. */
    moments: new Map<string, Moment>(),
    ...(NOTHING_OPEN as Questions),
    /** Oldest first. */
    chat: [] as GameChatMessage[],
    /** Of the safety captures that players' devices stored: whose, which and when. */
    receipts: new Map<string, MatchEvidence['receipts'][number]>(),
    /** Somebody has told its tournament how it went: until that is settled, nobody loses by staying away. */
    isReported: false,
    /** Who wants to play again. */
    rematch: new Set<string>(),
    /** The code of the room that they play again in. */
    nextRoom: '',
    /** The latest changes of each total in card games, by "<player id> <tracker>". */
    scoreChanges: new Map<string, readonly ScoreChange[]>(),
    /** What players chose in the roll-off. */
    choices: new Map<string, string>(),
    /** How the board cameras stand, by player id. */
    cameras: new Map<string, CameraSettings>(),
    /** How much a player may say and show at once, so that nobody floods the others' pages. */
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
    /** All but the pages of one player. */
    others: (playerId: string) => everybody().except(playerId),
    one: (playerId: string) => io.to(playerId),
    tellState(): void {
      everybody().emit('game:state', state);
      news.tellState(match);
    },
    admit: (connection: { join(name: string): unknown }) => connection.join(audienceOf(room)),

    seatOf,
    /** The rival whose turn it is, or else the first one. */
    rivalOf(player: GamePlayer): GamePlayer | null {
      const rivals = rivalsOf(player, state.players).filter(({ isEliminated }) => !isEliminated);
      return rivals.find((rival) => rival === state.players[state.activePlayerIndex]) ?? rivals[0] ?? null;
    },
    spoken,
    nameOf: (playerId: string) => seatOf(playerId)?.displayName ?? nameOf(playerId),

    /** Whoever runs the match without playing in it. */
    isWatchingHost: (playerId: string) => playerId === state.hostId && !seatOf(playerId),
    /** The host may share that with players. */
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

    /** Tells one player something that nobody else has to know. */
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
     * Changes health or combat points within their bounds, and writes into the match's log what has changed, which every
     * record of the match adds up. The fallen stay as they are.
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
      // Cards are drawn at the table alone.
      const amount = type === 'card_draw' ? wanted : Math.abs(target[field] - before);
      if (amount === 0) return;
      match.logChange({ target, by, type, amount, before, damageType });
      match.note(type === 'damage' ? 'damage_dealt' : type, by.id, { amount }, target.id);
    },

    /** The same for whoever sets right what was lost track of. */
    setHealth(target: GamePlayer, health: number, byId: string): void {
      const before = target.health;
      if (health === before) return;
      target.health = health;
      const by = { id: byId, displayName: match.nameOf(byId) };
      const type = health < before ? 'damage' : 'heal';
      match.logChange({ target, by, type, amount: Math.abs(health - before), before });
    },

    /** Lets everybody see who has changed what. */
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
      if (match.openProposal) everybody().emit('game:proposal_cancelled');
      Object.assign(match, NOTHING_OPEN);
      match.note('game_end', winnerId ?? undefined);
      everybody().emit('game:finished', { ...(winnerId && { winnerId }), resultStatus });
      match.tellState();
      onFinished(match);
    },
    /**
     * Takes the result back, if there is one. Bring back eliminated players before: those who are away get no time to
     * return as long as they count as eliminated.
     */
    resume(): void {
      if (!state.isFinished) return;
      // Players' pages still hold what was open when the match ended.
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
    /** For when something has come of the result that can't be undone. */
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
    /** For when the game isn't any more what somebody was asked about. */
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
