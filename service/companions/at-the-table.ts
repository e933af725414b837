/*
 * Plays one seat of a match as a socket client, reacting to the events of the game room. `follow`
 * keeps the latest state and decides from it when to get ready, greet, take a turn or leave. Games
 * with heroes are played through damage proposals and an explicit end of turn, while in card games
 * the chat passes the turn. Replies are delayed by random times on the service's clock, and a
 * rematch starts a new `playAlong` for the next room.
 */
import { randomInt } from 'node:crypto';
import { io, type Socket } from 'socket.io-client';
import type {
  DamageProposal,
  EliminationPending,
  GameChatMessage,
  ResultDeclaration,
} from '#shared/api/game-events';
import type { GameState } from '#shared/api/game-state';
import { REQUIRED_CAMERA_AREAS } from '#shared/camera/required-areas';
import { findFormat, mainTracker } from '#shared/formats/formats';
import { hasHeroes } from '#shared/games/has-heroes';
import { areOnOneSide } from '#shared/games/sides';
import { drawFrom } from '#shared/lib/lists';
import type { Clock } from '../core/clock';

const GREETINGS = [
  'Hello! Tea is ready on this side.',
  'Good luck, have fun.',
  'My camera is asleep, I am not.',
];
const REMARKS = [
  'Ouch.',
  'I had plans for those.',
  'Nicely done.',
  'That die is cursed.',
  'Hm. Let me think.',
];
/**
 * Each line must match the pattern in the `game:chat` listener below, or another companion at the
 * table wouldn't notice that the turn has passed.
 */
const TURNS_OVER = ['That was me. Your turn!', 'Nothing more from me: your turn.', 'I pass. Your turn!'];
const FAREWELLS = ['Good game!', 'Thanks, that was close.', 'One more?'];

export interface Player {
  id: string;
  origin: string;
  token: string;
  time: Clock;
  /** Whether this player is a companion. */
  isMadeUp(playerId: string): boolean;
}

/**
 * A companion's side of a match: gets ready soon, accepts proposals, ends each turn after a moment. Companions have no
 * camera, accept one rematch, and then leave.
 */
export function playAlong(player: Player, roomCode: string, rematchesLeft = 1): () => void {
  const { id, origin, token, time, isMadeUp } = player;
  const socket: Socket = io(`${origin}/game`, { auth: { token }, forceNew: true });
  let state: GameState | null = null;
  // The number of the last turn acted on. A state can arrive several times within a turn, and this
  // keeps the companion from playing it twice.
  let turnPlayed = 0;
  let hasGreeted = false;
  let stopNextMatch = () => {};
  // Cancels the one pending timer of a card turn. Timers made by `soon` aren't covered.
  let stopWaiting = () => {};

  const say = (event: string, details: object = {}) =>
    socket.emit(event, { roomCode, playerId: id, ...details });
  const soon = (act: () => void, from = 1500, to = 4000) => time.after(randomInt(from, to), act);
  const chat = (lines: readonly string[]) => soon(() => say('game:chat', { text: drawFrom(lines) }));
  const own = () => state?.players.find((seat) => seat.id === id);
  /** A random opponent who isn't eliminated. */
  function rival() {
    const me = own();
    const others = state?.players ?? [];
    // While the companion's own seat is unknown, `me` is undefined and nobody qualifies.
    // `takeTurn` therefore checks for a target before it attacks.
    return drawFrom(others.filter((seat) => me && !areOnOneSide(me, seat) && !seat.isEliminated));
  }

  function takeTurn({ turnNumber }: GameState): void {
    // Set before the delay, as further states may arrive before the attack is made.
    turnPlayed = turnNumber;
    soon(
      () => {
        const target = rival();
        // Gives 0 to 7, as the upper bound is excluded. On 0 the companion doesn't attack; 1 to 4
        // show 'DMG', 5 to 7 'POW'.
        const amount = randomInt(0, 8);
        if (target && amount > 0) {
          const word = amount >= 5 ? 'POW' : 'DMG';
          say('game:propose_damage', { targetId: target.id, amount, type: 'normal', word });
          const data = { amount, word, damageType: 'normal' };
          say('game:trigger_animation', { animation: { type: 'damage', data } });
        }
        // Counted from the attack, not from the start of the turn, which leaves the defender some
        // seconds to answer the proposal.
        soon(() => say('game:end_turn'), 8000, 14_000);
      },
      3000,
      7000,
    );
  }

  /**
   * Card games are played with physical cards, so the service doesn't know whose turn it is. A companion only updates
   * its own life total and says in the chat that its turn is over.
   */
  function takeCardTurn(): void {
    // A chat message can start this turn while the timer for going on anyway is still running.
    // Without the cancellation, both would play a turn.
    stopWaiting();
    const me = own();
    if (!state || state.isFinished || !me) return;
    const tracker = mainTracker(state.gameType, state.format);
    if (tracker && !findFormat(state.gameType, state.format)?.countUp) {
      // Takes off 0 to 3 steps of a twentieth of the maximum, rounded up: with a maximum of 40 a
      // step is 2, so 0, 2, 4 or 6 are lost. With a maximum of 6 the step is 1. The value stops at
      // 0.
      const value = Math.max(0, me.health - randomInt(0, 4) * Math.ceil(me.maxHealth / 20));
      if (value < me.health) say('game:tracker_set', { targetId: id, tracker, value });
      // Prize cards count down to a win; everything else that reaches 0 is a loss.
      const result = tracker === 'prizes' ? 'win' : 'loss';
      // Returns without setting a new timer, so no end of turn is announced after the result.
      if (value === 0) return void soon(() => say('game:declare_result', { result }));
    }
    stopWaiting = time.after(randomInt(6000, 12_000), () => {
      say('game:chat', { text: drawFrom(TURNS_OVER) });
      // The opponent may not announce the end of their turn, so go on after a while anyway.
      stopWaiting = time.after(randomInt(45_000, 90_000), takeCardTurn);
    });
  }

  function follow(next: GameState): void {
    const before = state;
    state = next;
    const { pregame, gameType, isFinished, players, activePlayerIndex, turnNumber } = next;
    // Only the first state received has no `before`, so the companion reports ready once, not
    // again with every state of the setup.
    if (pregame?.phase === 'setup' && !before) {
      const cameraAreas = REQUIRED_CAMERA_AREAS[gameType].map((area) => area.id);
      soon(() => say('game:pregame_ready', { cameraAreas }));
    }
    // With a guest at the table, beginning is left to the others. Among companions alone nobody
    // else would do it.
    const isAmongThemselves = players.every((seat) => isMadeUp(seat.id));
    if (pregame?.phase === 'announcement' && isAmongThemselves) soon(() => say('game:pregame_begin'));
    // True only for the state in which the match turns finished, so the farewell, the rematch
    // request and the departure happen once.
    const hasEnded = isFinished && !before?.isFinished;
    // The wait is longer than the longest delay of a chat line, 4 seconds, so the farewell goes
    // out before the socket closes.
    if (hasEnded && rematchesLeft === 0) soon(() => socket.disconnect(), 8000, 14_000);
    if (pregame?.phase !== 'complete') return;
    if (!hasGreeted) chat(GREETINGS);
    hasGreeted = true;
    if (hasEnded) {
      chat(FAREWELLS);
      if (rematchesLeft > 0) soon(() => say('game:request_rematch'), 4000, 7000);
    }
    const isMyTurn = players[activePlayerIndex]?.id === id && turnPlayed !== turnNumber;
    if (isFinished || !isMyTurn) return;
    if (hasHeroes(gameType)) takeTurn(next);
    else if (next.rolloff?.result) {
      // Marked as played only once the roll-off has a result. Doing it earlier would use up the
      // turn before the companion could take it.
      turnPlayed = turnNumber;
      takeCardTurn();
    }
  }

  // The client also fires `connect` after a reconnection, so the companion joins its room again by
  // itself.
  socket.on('connect', () => {
    say('game:join');
    say('game:camera_settings', { isMissing: true });
  });
  socket.on('game:state', follow);
  socket.on('game:chat', ({ senderId, text }: GameChatMessage) => {
    const isCardGame = state?.pregame?.phase === 'complete' && !hasHeroes(state.gameType);
    if (isCardGame && senderId !== id && /\b(your (turn|go)|pass)\b/i.test(text)) takeCardTurn();
  });
  socket.on('game:damage_proposed', ({ amount, defenderId }: DamageProposal) => {
    if (defenderId !== id) return;
    // No damage back when this hit is fatal: if both fell, the match would end without a winner.
    const standsFirm = (own()?.health ?? 0) > amount && randomInt(0, 4) === 0;
    // At 10 health, a hit of 10 never gets a counter, while a hit of 7 gets 2 damage back about
    // one time in four.
    const counterDamage = standsFirm ? 2 : 0;
    soon(() => say('game:resolve_damage', { finalDamage: amount, counterDamage, defenderHeal: 0 }));
    if (randomInt(0, 3) === 0) chat(REMARKS);
  });
  socket.on('game:elimination_pending', ({ eliminatedId }: EliminationPending) => {
    if (eliminatedId === id) soon(() => say('game:confirm_elimination'));
  });
  const rollOff = ({ method }: { method: string }) =>
    soon(() =>
      say('game:rolloff_submit', method === 'rps' ? { value: drawFrom(['rock', 'paper', 'scissors']) } : {}),
    );
  socket.on('game:rolloff_started', rollOff);
  socket.on('game:rolloff_tie', rollOff);
  socket.on('game:result_declared', ({ declaredBy }: ResultDeclaration) => {
    if (declaredBy !== id) soon(() => say('game:confirm_result', { accepted: true }));
  });
  socket.on('game:rematch_ready', ({ roomCode: next }: { roomCode: string }) => {
    socket.disconnect();
    // Each rematch gets one fewer: with the default of 1, the second match starts with 0 and ends
    // with the companion leaving. Keeping the new stop function lets the one returned below end
    // the following match as well.
    stopNextMatch = playAlong(player, next, rematchesLeft - 1);
  });
  return () => {
    stopWaiting();
    socket.disconnect();
    stopNextMatch();
  };
}
