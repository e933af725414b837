/*
 * Turns presses and field input for a match into draft changes or requests. Presses such as
 * `step-set` and typed fields only write into the draft of the current step and send nothing. The
 * submitting handlers are built with `step`, which finds the match in the current round, makes a
 * body from the match, the draft and the pressed data, and posts it below that match's path. They
 * share one place per match through `matchChange`, and a refusal is noted against the step at
 * which the match stands. A finished report also clears the draft and closes the steps.
 */
import type { ApiResult } from '#modules/kit/frame/host-api';
import { hostRules } from '#modules/kit/frame/host-rules';
import { type Entered, pageEvents, type Sent } from '#modules/kit/frame/page-events';
import { change } from '#modules/tournament-console/desk/change';
import type { Desk } from '#modules/tournament-console/desk/desk';
import type { TournamentMatch } from '#shared/api/tournaments';
import { matchOf, matchStateOf, sidesOf } from './seats';
import {
  clearDraft,
  forgetRefusals,
  isStepOpen,
  isTimeCalledIn,
  refuseStep,
  resultOf,
  showSteps,
  stepDraft,
  toggleTimeCalled,
} from './step-drafts';

interface OfMatch {
  /** Match id. */
  match: string;
}

interface HeroPress extends OfMatch {
  player: string;
  hero: string;
}

interface StepChoice extends OfMatch {
  /**
   * `winnerId` and `teamWinnerId` are handled alike: both put `value` into the draft's result as
   * the winner.
   */
  field: 'rollWinner' | 'choice' | 'winnerId' | 'teamWinnerId' | 'isDraw';
  value: string;
}

type Seat = 'player1' | 'player2';

export interface Reported extends OfMatch, Entered {
  /** Player id, in team events only. In others, `field` contains the seat. */
  player?: string;
  field: 'hero' | 'healthRemaining' | `${Seat}Character` | `${Seat}HealthRemaining`;
}

/** The place of all changes to a match (see `Change.place`). */
export const placeOfMatch = (match: string) => `match ${match}`;

/** A handler that changes a match. One request at a time per match, so that no result is counted twice. */
function matchChange<Data extends OfMatch = OfMatch>(
  send: (data: Data, desk: Desk) => Promise<ApiResult> | string,
  done?: (desk: Desk, match: string) => void,
) {
  return change<Data>({
    place: ({ match }) => placeOfMatch(match),
    send,
    refused(_, desk, { match }) {
      refuseStep(desk, match);
      return false;
    },
    // Steps that take all their data from the press itself, such as a ban or a pick, pass no
    // `done`, as they leave nothing in the draft to clear.
    loaded: (_, desk, { match }) => done?.(desk, match),
    failure: 'That step could not be recorded.',
  });
}

/**
 * Encoding keeps an id within one path segment: `a/b` would be sent as `a%2Fb`.
 */
function ask(desk: Desk, match: string, path: string, body: object): Promise<ApiResult> {
  return desk.api('POST', `/matches/${encodeURIComponent(match)}/${path}`, body);
}

function step<Data extends OfMatch = OfMatch>(
  path: string,
  bodyOf: (match: TournamentMatch, desk: Desk, data: Data) => object,
  done?: (desk: Desk, match: string) => void,
) {
  return matchChange<Data>((data, desk) => {
    // Looked up at the time of the press, since the round may have changed after the button was
    // drawn. In that case the handler returns a message in place of a request.
    const match = matchOf(desk, data.match);
    return match ? ask(desk, match.id, path, bodyOf(match, desk, data)) : 'This round is over.';
  }, done);
}

/**
 * Closes only the match that was reported. If another one has been opened while the request was
 * under way, `showSteps` leaves that open.
 */
function endReport(desk: Desk, match: string): void {
  clearDraft(desk, match);
  showSteps(desk, match, false);
}

/**
 * The number of the game being played: 1 with no games recorded, 2 after one. Drawn games count
 * too.
 */
const gameOf = ({ games }: TournamentMatch) => games.length + 1;

const chosenHero = (match: TournamentMatch, _: Desk, { player, hero }: HeroPress) => ({
  playerId: player,
  character: hero,
  gameNumber: gameOf(match),
});

/**
 * Stores one typed or selected value by player id. An explicit `player` decides; otherwise the
 * seat in the field name does, so `player2HealthRemaining` with "14" sets the health of
 * `player2Id` to 14.
 */
function setReported({ match: id, player, field, value }: Reported, desk: Desk): void {
  const match = matchOf(desk, id);
  const playerId = player ?? (field.startsWith('player1') ? match?.player1Id : match?.player2Id) ?? '';
  const { heroes, health } = stepDraft(desk, id);
  // An emptied health field is stored as null, because `Number('')` would turn it into a health of
  // 0.
  if (field === 'hero' || field.endsWith('Character')) heroes[playerId] = value;
  else health[playerId] = value === '' ? null : Number(value);
}

/**
 * The handlers are created while the module loads. The two report bodies further down can be used
 * here because function declarations are hoisted; as constants they would not be ready yet.
 * `setReported` is listed under inputs and changes, which is harmless because storing the same
 * value twice has the same effect as once.
 */
export const stepEvents = pageEvents<Desk>()({
  actions: {
    'toggle-step'({ match }: OfMatch, desk, control) {
      const isOpening = !isStepOpen(desk, match);
      showSteps(desk, match, isOpening);
      forgetRefusals(desk);
      desk.frame.redraw();
      if (isOpening) control.closest('.qlmr-tn-table')?.scrollIntoView({ block: 'nearest' });
    },

    'step-set'({ match: id, field, value }: StepChoice, desk) {
      // A winner replaces the whole result and so removes a draw. A draw removes the winner, and
      // pressing it again goes from true back to false, which leaves no result.
      const draft = stepDraft(desk, id);
      if (field === 'rollWinner' || field === 'choice') draft[field] = value;
      else if (field !== 'isDraw') draft.result = { winnerId: value, isDraw: false };
      else draft.result = { winnerId: null, isDraw: !draft.result?.isDraw };
    },

    'step-report-timecalled'({ match: id }: OfMatch, desk) {
      const match = matchOf(desk, id);
      if (match) toggleTimeCalled(desk, match);
    },

    'step-submit-ban-order': step(
      'ban-order',
      ({ id }, desk) => {
        // `choice` stays undefined in formats with the legacy ban order, where that question isn't
        // drawn.
        const { rollWinner, choice } = stepDraft(desk, id);
        return { playerId: rollWinner, choice };
      },
      clearDraft,
    ),
    'step-ban': step('ban', (_match, _desk, { player, hero }: HeroPress) => ({
      playerId: player,
      bannedCharacter: hero,
    })),
    'step-submit-first-player': step(
      'first-player',
      (match, desk) => {
        const { rollWinner, choice } = stepDraft(desk, match.id);
        // Only the first game has a roll. From game 2 on, the player whose turn it is stands in as
        // the winner: if Ann won game 1, Bo is sent.
        const state = matchStateOf(desk.tournament, match);
        const gameNumber = gameOf(match);
        return {
          winnerId: gameNumber > 1 && state ? hostRules.whoseTurn(state) : rollWinner,
          choice,
          gameNumber,
        };
      },
      clearDraft,
    ),
    'step-pick': step('pick', chosenHero),
    'step-select': step('select', chosenHero),

    'confirm-pending': step('confirm', () => ({})),
    'team-confirm-pending': step('team-confirm', () => ({})),
    'team-clear-pending': step('team-reject', () => ({})),
  },

  forms: {
    'step-submit-report': step<OfMatch & Sent>('report', reportBody, endReport),
    'step-submit-team-report': step<OfMatch & Sent>('team-report', teamReportBody, endReport),
  },

  inputs: { 'step-report-field': setReported },

  changes: { 'step-report-field': setReported },
});

/**
 * A hero from the draft goes before the one recorded in the match; an empty string counts as no
 * hero. Health is undefined if it was never entered and null if it was emptied.
 */
function reportBody(match: TournamentMatch, desk: Desk): object {
  const { id, player1Id, player2Id, player1Character, player2Character } = match;
  const { health, heroes } = stepDraft(desk, id);
  const second = player2Id ?? '';
  // The game number is added only to series of three games.
  const isSeries = matchStateOf(desk.tournament, match)?.format.gamesPerMatch === 3;
  return {
    ...resultOf(desk, match),
    timeCalled: isTimeCalledIn(desk, match),
    player1Character: heroes[player1Id] || player1Character || undefined,
    player2Character: heroes[second] || player2Character || undefined,
    player1HealthRemaining: health[player1Id],
    player2HealthRemaining: health[second],
    ...(isSeries && { gameNumber: gameOf(match) }),
  };
}

/**
 * Lists the members of the first team, then those of the second. Unlike in the report for two
 * players, a missing hero or health is sent as null, and heroes recorded in the match are not
 * used.
 */
function teamReportBody(match: TournamentMatch, desk: Desk): object {
  const { health, heroes } = stepDraft(desk, match.id);
  const { winnerId, isDraw } = resultOf(desk, match);
  const members = sidesOf(desk.tournament, match)?.flatMap((side) => side.members) ?? [];
  return {
    winnerTeamId: winnerId,
    isDraw,
    members: members.map((player) => ({
      playerId: player.id,
      hero: heroes[player.id] || null,
      healthRemaining: health[player.id] ?? null,
    })),
  };
}
