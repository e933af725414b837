import { randomUUID } from 'node:crypto';
import type { GameCommands } from '#shared/api/game-events';
import { CP_MAX } from '#shared/dice-throne/combat-points';
import { clamp } from '#shared/lib/numbers';
import type { Read } from '#shared/lib/reading';
import type { CommandTable } from './commands';
import { askForElimination } from './dice-throne';
import type { Match } from './match';

const HEALTH_MAX = 999_999;
const MARKERS_MAX = 200;

type Commands = typeof GameCommands;

/** For whoever runs the match without playing in it. Everybody sees what came of it. */
function producing<Command extends keyof Commands>(
  act: (match: Match, value: Read<Commands[Command]>, senderId: string) => void,
): NonNullable<CommandTable[Command]> {
  const run = (match: Match, { id }: { id: string }, value: Read<Commands[Command]>) => {
    if (!match.mayProduce(id)) return;
    act(match, value, id);
    match.tellState();
  };
  return run as NonNullable<CommandTable[Command]>;
}

const tellMarkers = ({ markers, producers }: Match) => producers().emit('game:replay_markers', { markers });

export const productionCommands: CommandTable = {
  'game:host_set_phase': producing<'game:host_set_phase'>(({ state, note }, { phase }, id) => {
    state.currentPhase = phase;
    note('phase_change', id, { phase });
  }),
  'game:host_set_health': producing<'game:host_set_health'>((match, { targetId, health }, id) => {
    const target = match.seatOf(targetId);
    if (!target) return;
    target.health = clamp(Math.trunc(health), 0, HEALTH_MAX);
    if (target.health > 0) target.isEliminated = false;
    match.note('host_override', id, { target: target.displayName, health: target.health });
    askForElimination(match);
  }),
  'game:host_set_cp': producing<'game:host_set_cp'>(({ seatOf, note }, { targetId, cp }, id) => {
    const target = seatOf(targetId);
    if (!target) return;
    target.cp = clamp(Math.trunc(cp), 0, CP_MAX);
    note('host_override', id, { target: target.displayName, cp: target.cp });
  }),
  'game:host_set_turn': producing<'game:host_set_turn'>(
    ({ state, note }, { activePlayerIndex, turnNumber }, id) => {
      state.activePlayerIndex = clamp(Math.trunc(activePlayerIndex), 0, state.players.length - 1);
      state.turnNumber = Math.max(1, Math.trunc(turnNumber));
      note('turn_change', id);
    },
  ),
  'game:host_undo_finish': producing<'game:host_undo_finish'>((match, _value, id) => {
    const { state } = match;
    Object.assign(state, { isFinished: false, winnerId: null, resultStatus: undefined });
    for (const player of state.players) {
      if (player.health <= 0) player.health = 1;
      player.isEliminated = false;
    }
    match.note('host_override', id, { undone: 'result' });
  }),
  'game:add_announcer': producing<'game:add_announcer'>(({ state }, { announcerId }, id) => {
    if (id === state.hostId && !state.announcerIds.includes(announcerId))
      state.announcerIds.push(announcerId);
  }),
  'game:remove_announcer': producing<'game:remove_announcer'>(({ state }, { announcerId }, id) => {
    if (id === state.hostId) state.announcerIds = state.announcerIds.filter((one) => one !== announcerId);
  }),

  'game:host_get_log'(match, { id }) {
    if (match.mayProduce(id)) match.one(id).emit('game:event_log', { events: match.log });
  },
  'game:get_markers'(match, { id }) {
    if (match.mayProduce(id)) match.one(id).emit('game:replay_markers', { markers: match.markers });
  },
  'game:mark_replay'(match, { id }, { label }) {
    const { markers, state } = match;
    if (!match.mayProduce(id) || markers.length >= MARKERS_MAX) return;
    const { turnNumber, currentPhase: phase } = state;
    markers.push({
      id: randomUUID(),
      label: label.trim().slice(0, 60) || 'Marker',
      createdBy: id,
      timestamp: match.now(),
      turnNumber,
      phase,
    });
    tellMarkers(match);
  },
  'game:remove_marker'(match, { id }, { markerId }) {
    const at = match.markers.findIndex((marker) => marker.id === markerId);
    if (!match.mayProduce(id) || at < 0) return;
    match.markers.splice(at, 1);
    tellMarkers(match);
  },
  'game:jump_to_marker': producing<'game:jump_to_marker'>(({ state, markers, note }, { markerId }, id) => {
    const marker = markers.find((one) => one.id === markerId);
    if (marker) note('jump_to_marker', id, { label: marker.label, turnNumber: state.turnNumber });
  }),
};
