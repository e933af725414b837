/*
 * Converts a tournament into what a screen draws while the tournament takes it over: the view to
 * show, a round label, the timer, pairings, standings, bracket and groups. Most of it is taken
 * from `tournamentRecord`, while the pairings are read from the tournament's last round.
 * `currentMode` picks the view from the tournament's progress when no fixed mode applies.
 */
import { displayPlayerName } from '#shared/account/deleted-players';
import type { DisplayModel } from '#shared/api/display-model';
import type { ShownTakeover } from '#shared/displays/model/display-model';
import type { DisplayPairing, DisplayTimer } from '#shared/displays/model/display-tournament';
import type { ScreenTakeoverMode } from '#shared/displays/screen-choices';
import { playersOf, stageOf, type Tournament, teamOf } from '../../tournaments/tournament';
import { tournamentRecord } from '../../tournaments/tournament-record';

/** The view for the mode "auto": what players need at this stage of the tournament. */
function currentMode(tournament: Tournament): ShownTakeover {
  const { status, rounds } = tournament;
  if (rounds.length === 0) return 'break';
  if (stageOf(tournament) === 'elimination') return 'bracket';
  // A round counts as being played while at least one pairing has no result. Once the last result
  // is in, the view changes from pairings to standings.
  const isPlaying = status === 'active' && rounds.at(-1)?.some(({ result }) => !result);
  return isPlaying ? 'pairings' : 'standings';
}

function pairingsOf(tournament: Tournament): DisplayPairing[] {
  // A side is an id that may stand for a team or a player. The team's name is preferred, then the
  // first player's; an empty side gives an empty text.
  const nameOf = (side: string | null) =>
    side ? displayPlayerName(teamOf(tournament, side)?.name ?? playersOf(tournament, side)[0]?.name) : '';
  return (tournament.rounds.at(-1) ?? []).map(({ table, sides: [a, b], result }) => {
    // A player who sits out a group round has a result without a winner.
    const winner = result?.winnerId ? (result.winnerId === a ? 'a' : 'b') : null;
    // A draw takes precedence over a winner. `result` is null both while the match is open and
    // when it ended without a winner or a draw.
    return {
      table: table === null ? null : String(table),
      a: nameOf(a),
      b: nameOf(b),
      result: result?.isDraw ? 'draw' : winner,
    };
  });
}

/**
 * A tournament as a screen shows it. "auto" is replaced with the current view, and a finished tournament always shows
 * its final standings.
 */
export function displayTakeover(
  tournament: Tournament,
  mode: ScreenTakeoverMode,
  now: Date,
): NonNullable<DisplayModel['takeover']> {
  const { bracketView, groupsView, standings, timer, stage, currentRound, totalRounds } = tournamentRecord(
    tournament,
    null,
    now,
  );
  const { durationSec, startedAt, pausedRemainingSec, mode: timerMode, extraTurns } = timer.clock;
  // The clock runs once it has started and no remaining time is stored for a pause. Comparing with
  // null matters, because a pause with 0 seconds left is still a pause. The duration is converted
  // from seconds to minutes: 3000 becomes 50.
  const clock: DisplayTimer = {
    durationMin: durationSec / 60,
    startedAt,
    running: startedAt !== null && pausedRemainingSec === null,
    mode: timerMode,
    pausedRemainingSec,
    extraTurns: extraTurns ?? 0,
    extraTurnsLabel: timer.extraTurnsLabel,
  };
  const isOver = tournament.status === 'complete';
  const round = totalRounds ? `Round ${currentRound} of ${totalRounds}` : `Round ${currentRound}`;
  // The bracket's own label comes first, then "Complete", then the round number. "of" is added
  // only if the total number of rounds is known.
  const roundLabel = bracketView?.header?.roundLabel ?? (isOver ? 'Complete' : round);
  // Before the first round `currentRound` is 0 and the label stays empty. A finished tournament
  // has no timer, and an empty list of groups becomes null.
  return {
    mode: mode === 'auto' || isOver ? currentMode(tournament) : mode,
    tournament: {
      demo: tournament.demo !== null,
      name: tournament.name,
      roundLabel: currentRound === 0 ? '' : roundLabel,
      stage,
      timer: isOver ? null : clock,
      pairings: pairingsOf(tournament),
      standings: standings.map(({ rank, name, record, points }) => ({
        rank: String(rank),
        name: displayPlayerName(name),
        record,
        points: String(points),
      })),
      bracket: bracketView && { columns: bracketView.columns, champion: bracketView.champion },
      groups: groupsView.length > 0 ? groupsView : null,
    },
  };
}
