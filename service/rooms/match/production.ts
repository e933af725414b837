/*
 * Lets the host who isn't playing, and the announcers, steer a running match and set replay
 * markers. Commands wrapped in producing are refused once a next room exists, whereas those for
 * the log and the markers check just the sender's rights and still work then. A marker consists of
 * a public entry in markers and a saved state in moments under the same id, and jumping to it
 * restores that state. Given numbers are cut to integers and limited to their range before they
 * are stored.
 */
import { randomUUID } from 'node:crypto';
import { MARKER_LABEL_MAX } from '#shared/api/game-events';
import type { GamePlayer } from '#shared/api/game-state';
import { CP_MAX } from '#shared/dice-throne/combat-points';
import { HEALTH_ABOVE_MAX } from '#shared/dice-throne/health';
import { clampTrackerValue } from '#shared/formats/tracker-values';
import { hasHeroes } from '#shared/games/has-heroes';
import { clamp } from '#shared/lib/numbers';
import { cutText } from '#shared/lib/texts';
import { setScore } from './card-game';
import { admitting, type CommandTable, type HandlersFor } from './commands';
import { askForElimination, sidesStanding } from './elimination';
import type { Match } from './match';
import { momentOf, returnTo } from './moments';

const TURN_MAX = 999;
/**
 * When a match has this many markers, further ones are ignored without an answer.
 */
const MARKERS_MAX = 200;
/** More than a long match produces. */
const EVENTS_TOLD_MAX = 2000;

/** Handlers that only run for the host who isn't playing and for announcers. They receive the sender's id. */
const producing = (handlers: HandlersFor<string>) =>
  // After a rematch the players are in another room, so the old match must not change any more.
  admitting((match, { id }) => (match.mayProduce(id) && !match.nextRoom ? id : null), handlers);

const tellMarkers = ({ markers, producers }: Match) => producers().emit('game:replay_markers', { markers });

/**
 * Health above 0 also revives the player and withdraws an open question about their elimination.
 * At 0 the player isn't eliminated here, as that has to be confirmed first.
 */
function setHealth(match: Match, target: GamePlayer, health: number, by: string): void {
  match.setHealth(target, health, by);
  if (health > 0) {
    target.isEliminated = false;
    if (match.elimination?.eliminatedId === target.id) match.stopElimination();
  }
  askForElimination(match);
}

/** Restores eliminated players, the last one first, until two sides are left. */
function bringBackTheFallen(match: Match, by: string): void {
  const { log, seatOf } = match;
  const { gameType, players } = match.state;
  for (const { eventType, playerId = '' } of log.toReversed()) {
    // Checked before each entry, so players eliminated earlier stay out. If A, then B fell and C
    // won, only B returns.
    if (sidesStanding(players).length > 1) break;
    const fallen = eventType === 'elimination' && seatOf(playerId);
    if (fallen) fallen.isEliminated = false;
  }
  // Without heroes the score is in the trackers, so there is no health to raise.
  if (!hasHeroes(gameType)) return;
  for (const player of players) {
    // Somebody restored with 0 health would otherwise be up for elimination again at once.
    if (!player.isEliminated) match.setHealth(player, Math.max(1, player.health), by);
  }
}

export const productionCommands: CommandTable = {
  ...producing({
    'game:host_set_phase'({ state, note }, id, { phase }) {
      state.currentPhase = phase;
      note('phase_change', id, { phase });
    },
    'game:host_set_turn'({ state, note }, id, { activePlayerIndex, turnNumber }) {
      state.activePlayerIndex = clamp(Math.trunc(activePlayerIndex), 0, state.players.length - 1);
      state.turnNumber = clamp(Math.trunc(turnNumber), 1, TURN_MAX);
      note('turn_change', id, {}, state.players[state.activePlayerIndex]?.id);
    },
    'game:host_set_health'(match, id, { targetId, ...given }) {
      const target = match.seatOf(targetId);
      if (!target) return;
      const isScore = !hasHeroes(match.state.gameType);
      const health = isScore
        ? clampTrackerValue(given.health)
        : clamp(Math.trunc(given.health), 0, target.maxHealth + HEALTH_ABOVE_MAX);
      // Logs the limited value, not the one that was sent.
      match.note('host_override', id, { health }, targetId);
      if (isScore) setScore(match, targetId, health);
      else setHealth(match, target, health, id);
    },
    'game:host_set_cp'({ seatOf, note }, id, { targetId, cp }) {
      const target = seatOf(targetId);
      if (!target) return;
      target.cp = clamp(Math.trunc(cp), 0, CP_MAX);
      note('host_override', id, { cp: target.cp }, targetId);
    },
    'game:host_undo_finish'(match, id) {
      if (!match.state.isFinished || match.state.isFinal) return;
      // Must come before resuming, so that the match goes on with two sides standing.
      bringBackTheFallen(match, id);
      match.resume();
      match.note('host_override', id, { undone: 'result' });
    },
    'game:add_announcer'({ state, seatOf }, id, { announcerId }) {
      const isNew = seatOf(announcerId) && !state.announcerIds.includes(announcerId);
      // Announcers pass the check in producing as well, so the host is checked separately here.
      if (id === state.hostId && isNew) state.announcerIds.push(announcerId);
    },
    'game:remove_announcer'({ state }, id, { announcerId }) {
      if (id === state.hostId) state.announcerIds = state.announcerIds.filter((one) => one !== announcerId);
    },
    'game:jump_to_marker'(match, id, { markerId }) {
      const moment = match.moments.get(markerId);
      if (!moment || match.state.isFinal) return;
      const label = match.markers.find((marker) => marker.id === markerId)?.label;
      // The log isn't part of a saved moment and survives the jump. bringBackTheFallen relies on
      // that to find eliminations.
      match.note('jump_to_marker', id, { label });
      returnTo(match, moment);
      // The marker was set after the match had ended, and that end was undone.
      if (moment.isFinished && !match.state.isFinished) bringBackTheFallen(match, id);
      // returnTo has dropped the open questions, so a player restored with 0 health must be asked
      // about again.
      askForElimination(match);
    },
  }),

  'game:host_get_log'(match, { id }) {
    if (match.mayProduce(id))
      match.one(id).emit('game:event_log', { events: match.log.slice(-EVENTS_TOLD_MAX) });
  },
  'game:get_markers'(match, { id }) {
    if (match.mayProduce(id)) match.one(id).emit('game:replay_markers', { markers: match.markers });
  },
  'game:mark_replay'(match, { id }, { label }) {
    const { markers, moments, state } = match;
    if (!match.mayProduce(id) || markers.length >= MARKERS_MAX) return;
    const { turnNumber, currentPhase: phase } = state;
    // A label of nothing but spaces is empty after trimming and becomes "Marker".
    const marker = {
      id: randomUUID(),
      label: cutText(label.trim(), MARKER_LABEL_MAX) || 'Marker',
      createdBy: id,
      timestamp: match.now(),
      turnNumber,
      phase,
    };
    markers.push(marker);
    // Both collections must change together, here and on removal, or a listed marker would have no
    // state to return to.
    moments.set(marker.id, momentOf(state));
    tellMarkers(match);
  },
  'game:remove_marker'(match, { id }, { markerId }) {
    const at = match.markers.findIndex((marker) => marker.id === markerId);
    if (!match.mayProduce(id) || at < 0) return;
    match.markers.splice(at, 1);
    match.moments.delete(markerId);
    tellMarkers(match);
  },
};
