import { kept } from '#modules/kit/frame/kept';
import type { Desk } from '#modules/tournament-console/desk/desk';
import type { TournamentMatch } from '#shared/api/tournaments';
import { currentGame } from '#shared/tournament/matches/match-state';
import { currentStep } from '#shared/tournament/matches/match-steps';
import { isTimeCalled, matchOf, matchStateOf } from './seats';

export interface Result {
  /** Id of a player or a team. */
  winnerId: string | null;
  isDraw: boolean;
}

/** Unsent input for the current step of a match. */
export interface StepDraft {
  rollWinner?: string;
  /** "first" or "second" */
  choice?: string;
  result?: Result;
  /** Undefined follows the round clock. */
  timeCalled?: boolean;
  /** By player id. */
  heroes: Record<string, string>;
  health: Record<string, number | null>;
}

const steps = kept(() => ({
  openStepMatchId: '',
  drafts: new Map<string, { step: string; draft: StepDraft }>(),
  /** Match id → the step at which the last request was refused. */
  refused: new Map<string, string>(),
}));

export const isStepOpen = (desk: Desk, match: string) => steps(desk).openStepMatchId === match;

/** Opens or closes the steps of a match. Only one match can be open. */
export function showSteps(desk: Desk, match: string, isShown: boolean): void {
  if (isShown) steps(desk).openStepMatchId = match;
  else if (isStepOpen(desk, match)) steps(desk).openStepMatchId = '';
}

/** Starts empty at each new step: players or another organizer may have completed the previous one. */
export function stepDraft(desk: Desk, match: string): StepDraft {
  const { drafts } = steps(desk);
  const step = stepOf(desk, match);
  const known = drafts.get(match);
  if (known?.step === step) return known.draft;
  const draft: StepDraft = { heroes: {}, health: {} };
  drafts.set(match, { step, draft });
  return draft;
}

function stepOf(desk: Desk, id: string): string {
  const match = matchOf(desk, id);
  const state = match && matchStateOf(desk.tournament, match);
  return state ? `${currentStep(state)} ${currentGame(state)}` : '';
}

export function clearDraft(desk: Desk, match: string): void {
  steps(desk).drafts.delete(match);
}

/** False once the match has reached another step: a refusal says nothing about that one. */
export function isStepRefused(desk: Desk, match: string): boolean {
  return steps(desk).refused.get(match) === stepOf(desk, match);
}

export function refuseStep(desk: Desk, match: string): void {
  steps(desk).refused.set(match, stepOf(desk, match));
}

export function forgetRefusals(desk: Desk): void {
  steps(desk).refused.clear();
}

export function isTimeCalledIn(desk: Desk, match: TournamentMatch): boolean {
  return stepDraft(desk, match.id).timeCalled ?? isTimeCalled(desk, match);
}

const NO_RESULT: Result = { winnerId: null, isDraw: false };

export function resultOf(desk: Desk, match: TournamentMatch): Result {
  return stepDraft(desk, match.id).result ?? NO_RESULT;
}

/** Calls time for a match or takes that back. When time is called, the side with more health wins. */
export function toggleTimeCalled(desk: Desk, match: TournamentMatch): void {
  const draft = stepDraft(desk, match.id);
  draft.timeCalled = !isTimeCalledIn(desk, match);
  const { player1Id, player2Id } = match;
  const [first, second] = [draft.health[player1Id], draft.health[player2Id ?? '']];
  if (!draft.timeCalled || first == null || second == null) return;
  const isDraw = first === second;
  draft.result = { winnerId: isDraw ? null : first > second ? player1Id : player2Id, isDraw };
}
