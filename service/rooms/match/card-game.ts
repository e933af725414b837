import { randomInt } from 'node:crypto';
import type { GameState } from '#shared/api/game-state';
import { FIRST_PLAYER_LABELS } from '#shared/formats/first-player';
import { findFormat, mainTracker } from '#shared/formats/formats';
import { clampTrackerValue, commanderDamageKey } from '#shared/formats/tracker-values';
import { hasOwnKey, isOneOf } from '#shared/lib/records';
import { type CommandTable, isBeingPlayed } from './commands';
import type { Match } from './match';
import { scoreAfter } from './score-steps';

const HANDS = ['rock', 'paper', 'scissors'] as const;

/** Method → the random value that a player gets; the higher one wins. */
const THROWS: Readonly<Record<string, () => number>> = {
  d20: () => randomInt(1, 21),
  highDie: () => randomInt(1, 7),
  coin: () => randomInt(1, 1_000_000),
  random: () => randomInt(1, 1_000_000),
};

/** The id of the winner of the roll-off, or null for a tie. */
function winnerOf({ state, choices }: Match, method: string): string | null {
  const ids = state.players.map(({ id }) => id);
  const [one = '', other = ''] = ids;
  if (method === 'rps') {
    const handOf = (id: string) => (HANDS as readonly unknown[]).indexOf(choices.get(id));
    const lead = (handOf(one) - handOf(other) + HANDS.length) % HANDS.length;
    return lead === 0 ? null : lead === 1 ? one : other;
  }
  const thrown = ids.map((id) => ({ id, value: THROWS[method]?.() ?? 0 })).sort((a, b) => b.value - a.value);
  return thrown[0]?.value === thrown[1]?.value ? null : (thrown[0]?.id ?? null);
}

/** The tracker that decides the game, such as life or prize cards. */
const scoreKey = ({ gameType, format }: GameState) => mainTracker(gameType, format) ?? 'life';

const CHANGES_KEPT = 50;

interface GivenScore {
  /** The id of the player whose tracker it is. */
  targetId: string;
  tracker: string;
  value: number;
}

/**
 * Sets a tracker. Both players may change it at the same moment, so the value sent may be based on an outdated one; see
 * `scoreAfter`.
 */
function changeTracker(match: Match, playerId: string, { targetId, tracker, value: sent }: GivenScore): void {
  const { state, scoreChanges } = match;
  const key = `${targetId} ${tracker}`;
  const changes = scoreChanges.get(key) ?? [];
  const before = state.trackers?.[targetId]?.[tracker] ?? 0;
  const given = clampTrackerValue(sent);
  const at = match.now();
  const value = scoreAfter(changes, before, { playerId, given, at });
  if (value === null) {
    const text = `${match.nameOf(targetId)}'s score was changed at the same moment. Please enter yours again.`;
    match.whisper(playerId, text);
    return;
  }
  setTracker(match, targetId, tracker, value);
  scoreChanges.set(
    key,
    [...changes, { playerId, given, before, step: value - before, at }].slice(-CHANGES_KEPT),
  );
}

function setTracker({ state, seatOf }: Match, playerId: string, tracker: string, given: number): void {
  const { trackers = {} } = state;
  const value = clampTrackerValue(given);
  state.trackers = { ...trackers, [playerId]: { ...trackers[playerId], [tracker]: value } };
  const seat = seatOf(playerId);
  // Broadcasts and tournaments show `health` for every game.
  if (seat && tracker === scoreKey(state)) seat.health = value;
}

export const setScore = (match: Match, playerId: string, score: number) =>
  setTracker(match, playerId, scoreKey(match.state), score);

export const cardGameCommands: CommandTable = {
  'game:tracker_set'(match, { seat }, given) {
    const { targetId, tracker } = given;
    const { state, seatOf } = match;
    const isKnown =
      hasOwnKey(state.trackers?.[targetId] ?? {}, tracker) ||
      isOneOf(findFormat(state.gameType, state.format)?.trackers ?? [], tracker) ||
      state.players.some(({ id }) => commanderDamageKey(id) === tracker);
    if (!seat) return;
    if (seatOf(targetId) && isKnown && isBeingPlayed(state)) changeTracker(match, seat.id, given);
    match.tellState();
  },

  'game:rolloff_start'({ state, everybody, choices }, { seat }, { method }) {
    // Both players may start the roll-off at the same moment. The second request must not discard a value that was
    // already submitted.
    const isRunning = state.rolloff?.result === null;
    if (!seat || isRunning || !isBeingPlayed(state) || !hasOwnKey(FIRST_PLAYER_LABELS, method)) return;
    choices.clear();
    const winnerChooses = findFormat(state.gameType, state.format)?.winnerChooses ?? false;
    state.rolloff = { method, winnerChooses, submissions: [], result: null };
    everybody().emit('game:rolloff_started', { method, winnerChooses });
  },

  'game:rolloff_submit'(match, { seat }, { value = '' }) {
    const { state, choices, everybody, tellState } = match;
    const { rolloff } = state;
    if (!seat || !rolloff || rolloff.result || rolloff.submissions.includes(seat.id)) return;
    const { method, winnerChooses } = rolloff;
    if (method === 'rps' && !isOneOf(HANDS, value)) return;
    choices.set(seat.id, value);
    rolloff.submissions.push(seat.id);
    if (rolloff.submissions.length < state.players.length) return tellState();

    const winnerId = winnerOf(match, method);
    choices.clear();
    if (!winnerId) {
      state.rolloff = { method, winnerChooses, submissions: [], result: null };
      everybody().emit('game:rolloff_tie', { method });
      return;
    }
    rolloff.result = { winnerId };
    state.activePlayerIndex = state.players.findIndex(({ id }) => id === winnerId);
    everybody().emit('game:rolloff_result', { method, winnerChooses, winnerId });
    tellState();
  },
};
