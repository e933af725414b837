/*
 * Handles the presses, entries and forms by which an organizer takes a match through its steps.
 * Entries are only held in the draft of the step; a submit looks the match up, builds a request
 * body from match and draft, and posts it through matchChange, which reports under the place of
 * that match. Once a submit is done its draft is dropped, and a report closes the steps as well.
 * Bans, picks and selections bypass the draft and send the pressed hero directly.
 */
import type { TournamentMatch } from '#shared/api/tournaments';
import { change, say } from '#shared/console-ui/desk/change';
import type { Desk } from '#shared/console-ui/desk/desk';
import { loadHeroRoster } from '#shared/console-ui/heroes';
import { hasHeroes } from '#shared/games/has-heroes';
import { firstPlayerChooser } from '#shared/tournament/matches/match-steps';
import type { ApiResult } from '#shared/ui/page-module/host-api';
import { type Entered, pageEvents, type Sent } from '#shared/ui/page-module/page-events';
import { matchOf, matchStateOf, sidesOf } from './seats';
import {
  clearDraft,
  heroPlayed,
  isStepOpen,
  isTimeCalledIn,
  resultOf,
  showSteps,
  stepDraft,
  toggleTimeCalled,
} from './step-drafts';

interface OfMatch {
  /** Its id. */
  match: string;
}

interface HeroPress extends OfMatch {
  player: string;
  hero: string;
}

interface StepChoice extends OfMatch {
  field: 'rollWinner' | 'choice' | 'winnerId' | 'isDraw';
  value: string;
}

interface Reported extends OfMatch, Entered {
  player: string;
  field: 'hero' | 'healthRemaining';
}

/** Where it is said what became of a match's last step. */
export const placeOfMatch = (match: string) => `match ${match}`;

/** Changes something of a match. Each match has one request at a time, so that nothing counts twice. */
function matchChange<Data extends OfMatch = OfMatch>(
  send: (data: Data, desk: Desk) => Promise<ApiResult> | string,
  done?: (desk: Desk, match: string) => void,
) {
  return change<Data>({
    place: ({ match }) => placeOfMatch(match),
    send,
    refused(_, desk) {
      // Its players or another organizer may have been quicker.
      void desk.refresh();
      return false;
    },
    done: (_, desk, { match }) => done?.(desk, match),
    failure: 'That step could not be recorded.',
  });
}

function ask(desk: Desk, match: string, path: string, body: object): Promise<ApiResult> {
  return desk.api('POST', `/matches/${encodeURIComponent(match)}/${path}`, body);
}

function step<Data extends OfMatch = OfMatch>(
  path: string,
  bodyOf: (match: TournamentMatch, desk: Desk, data: Data) => object,
  done?: (desk: Desk, match: string) => void,
) {
  // The match is looked up at the press, not when the button was drawn. If its id is found no
  // more, the text is returned in place of a request and nothing is sent.
  return matchChange<Data>((data, desk) => {
    const match = matchOf(desk, data.match);
    return match ? ask(desk, match.id, path, bodyOf(match, desk, data)) : 'This round is over.';
  }, done);
}

function endReport(desk: Desk, match: string): void {
  // The steps are closed only if they are still those of this match; steps of another one opened
  // meanwhile stay open.
  clearDraft(desk, match);
  showSteps(desk, match, false);
}

/**
 * Counts from one: with no game in the list the number is 1, with two it is 3.
 */
const gameOf = ({ games }: TournamentMatch) => games.length + 1;

const chosenHero = (match: TournamentMatch, _: Desk, { player, hero }: HeroPress) => ({
  playerId: player,
  character: hero,
  gameNumber: gameOf(match),
});

function setReported({ match, player, field, value }: Reported, desk: Desk): void {
  const { heroes, health } = stepDraft(desk, match);
  // An emptied field has to become null, since Number('') is 0: with time called and 12 entered
  // for the opponent, resultOf would otherwise name the opponent the winner.
  if (field === 'hero') heroes[player] = value;
  else health[player] = value === '' ? null : Number(value);
}

export const stepEvents = pageEvents<Desk>()({
  actions: {
    'toggle-step'({ match }: OfMatch, desk, control) {
      // Read before showSteps, which changes what isStepOpen answers; the scroll below needs the
      // earlier answer.
      const isOpening = !isStepOpen(desk, match);
      showSteps(desk, match, isOpening);
      say(desk, placeOfMatch(match), null);
      desk.frame.redraw();
      if (isOpening) control.closest('.qlmr-tn-table')?.scrollIntoView({ block: 'nearest' });
      if (hasHeroes(desk.tournament.gameType)) void loadHeroRoster(desk);
    },

    'step-set'({ match: id, field, value }: StepChoice, desk) {
      const draft = stepDraft(desk, id);
      // Choosing a winner replaces a draw, and the other way round. With no result in the draft,
      // the first press on the draw gives isDraw true and the second false, both without a winner.
      if (field === 'rollWinner' || field === 'choice') draft[field] = value;
      else if (field === 'winnerId') draft.result = { winnerId: value, isDraw: false };
      // A draw that only the health of both players suggests is confirmed by a press, not taken back.
      else draft.result = { winnerId: null, isDraw: !draft.result?.isDraw };
    },

    'step-submit-ban-order': step(
      'ban-order',
      ({ id }, desk) => {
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
        const state = matchStateOf(desk.tournament, match);
        const gameNumber = gameOf(match);
        // The roll counts for the first game. From the second on, firstPlayerChooser takes the
        // player from the match state, and only without a state does the roll winner of the draft
        // stand in.
        return {
          winnerId: gameNumber > 1 && state ? firstPlayerChooser(state) : rollWinner,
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

  changes: {
    'step-report-field': setReported,
    'step-report-timecalled'({ match: id }: OfMatch & Entered, desk) {
      const match = matchOf(desk, id);
      if (match) toggleTimeCalled(desk, match);
    },
  },
});

/**
 * Has to stay a function declaration, since stepEvents above already uses it while the module
 * loads; a const would not be set by then.
 */
function reportBody(match: TournamentMatch, desk: Desk): object {
  const { id, player1Id, player2Id, player1Character, player2Character } = match;
  const { health } = stepDraft(desk, id);
  const second = player2Id ?? '';
  // Asked only if the match itself has no character: takes the hero from the draft, or else the
  // single one on the player's roster.
  const heroOf = (playerId: string) => {
    const player = desk.tournament.players.find((one) => one.id === playerId);
    return player && heroPlayed(desk, id, player);
  };
  // The game number is sent only for matches of exactly three games.
  const isSeries = matchStateOf(desk.tournament, match)?.format.gamesPerMatch === 3;
  return {
    ...resultOf(desk, match),
    timeCalled: isTimeCalledIn(desk, match),
    player1Character: player1Character || heroOf(player1Id) || undefined,
    player2Character: player2Character || heroOf(second) || undefined,
    player1HealthRemaining: health[player1Id],
    player2HealthRemaining: health[second],
    ...(isSeries && { gameNumber: gameOf(match) }),
  };
}

function teamReportBody(match: TournamentMatch, desk: Desk): object {
  const { health } = stepDraft(desk, match.id);
  // For teams resultOf derives nothing from health, so without a chosen result this is neither a
  // winner nor a draw.
  const { winnerId, isDraw } = resultOf(desk, match);
  const members = sidesOf(desk.tournament, match)?.flatMap((side) => side.members) ?? [];
  return {
    winnerTeamId: winnerId,
    isDraw,
    members: members.map((player) => ({
      playerId: player.id,
      hero: heroPlayed(desk, match.id, player),
      healthRemaining: health[player.id] ?? null,
    })),
  };
}
