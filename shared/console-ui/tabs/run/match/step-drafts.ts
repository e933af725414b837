import type { TournamentMatch, TournamentPlayer } from '#shared/api/tournaments';
import { type Desk, kept } from '#shared/console-ui/desk/desk';
import { currentGame } from '#shared/tournament/matches/match-state';
import { currentStep } from '#shared/tournament/matches/match-steps';
import { isTimeCalled, matchOf, matchStateOf } from './seats';

export interface Result {
  /** A player or a team. */
  winnerId: string | null;
  isDraw: boolean;
}

/** What was entered for the current step of a match and not sent yet. */
export interface StepDraft {
  rollWinner?: string;
  /** "first" or "second" */
  choice?: string;
  result?: Result;
  /** As the clock of the round has it, until told otherwise. */
  timeCalled?: boolean;
  /** By the ids of the players. */
  heroes: Record<string, string>;
  health: Record<string, number | null>;
}

const steps = kept(() => ({
  openStepMatchId: '',
  drafts: new Map<string, { step: string; draft: StepDraft }>(),
}));

export const isStepOpen = (desk: Desk, match: string) => steps(desk).openStepMatchId === match;

/** Opens the steps of a match in place of any other's, or closes them. */
export function showSteps(desk: Desk, match: string, isShown: boolean): void {
  if (isShown) steps(desk).openStepMatchId = match;
  else if (isStepOpen(desk, match)) steps(desk).openStepMatchId = '';
}

/** Begins anew with each step, since the players or another organizer may have settled the one before. */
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

/** Who brings one hero has played no other. */
export function heroPlayed(desk: Desk, match: string, { id, roster }: TournamentPlayer): string | null {
  return stepDraft(desk, match).heroes[id] || (roster.length === 1 && roster[0]) || null;
}

export function isTimeCalledIn(desk: Desk, match: TournamentMatch): boolean {
  return stepDraft(desk, match.id).timeCalled ?? isTimeCalled(desk, match);
}

/** What was chosen or, once time was called, what the health of both players says. */
export function resultOf(desk: Desk, match: TournamentMatch): Result {
  const { result, health } = stepDraft(desk, match.id);
  if (result) return result;
  const { player1Id, player2Id, team1Id } = match;
  const [first, second] = [health[player1Id], health[player2Id ?? '']];
  const isSettled = !team1Id && isTimeCalledIn(desk, match) && first != null && second != null;
  if (!isSettled) return { winnerId: null, isDraw: false };
  return first === second
    ? { winnerId: null, isDraw: true }
    : { winnerId: first > second ? player1Id : player2Id, isDraw: false };
}

/** Calls time for a match or takes that back. Whoever it made the winner stays chosen. */
export function toggleTimeCalled(desk: Desk, match: TournamentMatch): void {
  const draft = stepDraft(desk, match.id);
  const wasCalled = isTimeCalledIn(desk, match);
  const isHealthKnown = [match.player1Id, match.player2Id ?? ''].every((id) => draft.health[id] != null);
  if (wasCalled) draft.result = resultOf(desk, match);
  else if (isHealthKnown) delete draft.result;
  draft.timeCalled = !wasCalled;
}
