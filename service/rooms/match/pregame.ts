/*
 * Takes a match from setup through announcement to complete. The countdown starts once enough
 * players have joined, and setup ends when time runs out or everybody is ready, whichever comes
 * first; both ways lead through announce. Every step checks the phase first, so late or repeated
 * commands change nothing.
 */
import { allRequiredAreasConfirmed } from '#shared/camera/required-areas';
import { SECOND_MS } from '#shared/lib/dates';
import type { CommandTable } from './commands';
import { askForElimination } from './elimination';
import type { Match } from './match';

/**
 * Duplicates must stay out, because the lengths of these lists are compared with the number of
 * players.
 */
const add = (list: string[] | undefined, id: string) => {
  if (list && !list.includes(id)) list.push(id);
};

/** Counts down after all players have joined. Those who aren't ready at the end play with an unconfirmed camera. */
function countSetupDown(match: Match): void {
  const { pregame } = match.state;
  if (pregame?.phase !== 'setup') return;
  match.countDown('setup', SECOND_MS, () => {
    pregame.setupTimeRemaining -= 1;
    match.tellState();
    if (pregame.setupTimeRemaining > 0) countSetupDown(match);
    else announce(match);
  });
}

function announce({ state, stopCountdown, tellState }: Match): void {
  // The countdown and the last ready player can both lead here, but the phase lets just the first
  // one through.
  if (state.pregame?.phase !== 'setup') return;
  stopCountdown('setup');
  const confirmed = state.pregame.cameraConfirmed ?? [];
  state.cameraUnconfirmed = state.players.map(({ id }) => id).filter((id) => !confirmed.includes(id));
  state.pregame.phase = 'announcement';
  tellState();
}

export function arriveForPregame(match: Match, playerId: string): void {
  const { pregame, players } = match.state;
  if (pregame?.phase !== 'setup') return;
  add(pregame.joined, playerId);
  // Without the flag, a player who joins again would start a second countdown.
  if (pregame.countdownStarted || (pregame.joined?.length ?? 0) < players.length) return;
  pregame.countdownStarted = true;
  countSetupDown(match);
}

export const pregameCommands: CommandTable = {
  'game:pregame_ready'(match, { seat }, { cameraAreas }) {
    const { pregame, gameType, players } = match.state;
    if (!seat || pregame?.phase !== 'setup') return;
    if (!allRequiredAreasConfirmed(gameType, cameraAreas)) {
      const message = 'Tick every camera area first.';
      match.one(seat.id).emit('game:error', { code: 'pregame_camera_checklist', message });
      return;
    }
    add(pregame.playersReady, seat.id);
    // A player whose camera is missing still counts as ready, but ends up in cameraUnconfirmed.
    if (!match.cameras.get(seat.id)?.isMissing) add(pregame.cameraConfirmed, seat.id);
    match.tellState();
    if (pregame.playersReady.length >= players.length) announce(match);
  },
  'game:pregame_begin'(match, { seat }) {
    const { pregame } = match.state;
    if (!seat || pregame?.phase !== 'announcement') return;
    pregame.phase = 'complete';
    match.note('game_start', seat.id);
    match.tellState();
    // The host may have set a player's health to 0 before the start.
    askForElimination(match);
  },
};
