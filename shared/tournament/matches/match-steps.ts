import { numberOr } from '#shared/lib/numbers';
import { isOver, matchOutcome } from './match-outcome';
import { currentGame, type MatchState, opponentOf, soundMatch } from './match-state';

/** Choices before a game. */
type SetupStep = 'ban_roll' | 'ban' | 'first_player' | 'pick' | 'select';

/** "active" means that all choices are made and the game is being played. */
export type MatchStep = SetupStep | 'active';

/** "game_setup" means that the last game was a draw and a new one must be prepared. */
export type MatchPhase = MatchStep | 'complete' | 'game_setup';

type Format = MatchState['format'];

/** The step in which heroes are chosen: in turn ("pick"), secretly ("select"), or null for none. */
export function heroStepOf({ heroRule, pickReveal }: Format): 'pick' | 'select' | null {
  if (heroRule === 'lockout' || heroRule === 'play_all') return 'select';
  if (heroRule !== 'bring_ban') return null;
  return pickReveal === 'hidden' ? 'select' : 'pick';
}

function matchSteps(format: Format, game: number): readonly SetupStep[] {
  const heroStep = heroStepOf(format);
  if (heroStep === null && format.heroRule !== 'single') return [];
  const heroSteps: SetupStep[] = heroStep ? [heroStep] : [];
  // Bans are made once, before the first game.
  if (format.heroRule === 'bring_ban' && game === 1) {
    return format.legacyBanOrder ? ['ban_roll', 'ban'] : ['ban_roll', 'ban', 'first_player', ...heroSteps];
  }
  return format.legacySkipFirstPlayer ? heroSteps : ['first_player', ...heroSteps];
}

function stepDone(match: MatchState, step: SetupStep): boolean {
  const game = currentGame(match);
  const entriesOf = (list: readonly { game: number }[]) => list.filter((entry) => entry.game === game).length;
  switch (step) {
    case 'ban_roll':
      return Boolean(match.banRollWinner);
    case 'ban':
      return [match.p1, match.p2].every(
        ({ id }) => bansOf(match, id).length >= numberOr(match.format.ban, 0),
      );
    case 'first_player':
      return entriesOf(match.firstPlayers) > 0;
    case 'pick':
      return entriesOf(match.picks) >= 2;
    case 'select':
      return entriesOf(match.selections) >= 2;
  }
}

/** The heroes that this player has banned. */
export function bansOf({ bans }: MatchState, player: string): string[] {
  return bans.filter(({ by }) => by === player).map(({ hero }) => hero);
}

export function currentStep(match: MatchState): MatchStep {
  return matchSteps(match.format, currentGame(match)).find((step) => !stepDone(match, step)) ?? 'active';
}

export function phaseOf(state: MatchState): MatchPhase {
  const { status } = matchOutcome(state);
  if (status === 'replay') return 'game_setup';
  return status === 'pending' ? currentStep(soundMatch(state)) : 'complete';
}

/** The id of the player who must act, "both" if either can, or null. */
export function whoseTurn(state: MatchState): string | null {
  const match = soundMatch(state);
  if (isOver(match)) return null;
  switch (currentStep(match)) {
    case 'ban':
      return banTurn(match);
    case 'first_player':
      return currentGame(match) === 1 ? 'both' : firstPlayerChooser(match);
    case 'pick':
      return pickTurn(match);
    case 'ban_roll':
    case 'select':
      return 'both';
    case 'active':
      return null;
  }
}

/** Players ban alternately. */
export function banTurn(match: MatchState): string {
  const rollWinner = match.banRollWinner ?? match.p1.id;
  const first = match.banOrderChoice === 'second' ? opponentOf(match, rollWinner) : rollWinner;
  return match.bans.length % 2 === 0 ? first : opponentOf(match, first);
}

/** Who chooses the starting player of a later game: the loser of the previous one. */
export function firstPlayerChooser(match: MatchState): string {
  const last = match.games.at(-1);
  if (last?.winnerId && !last.isDraw) return opponentOf(match, last.winnerId);
  return match.firstPlayers.find(({ game }) => game === match.games.length)?.by ?? match.p1.id;
}

export function pickTurn(match: MatchState): string {
  const game = currentGame(match);
  const order = match.firstPlayers.find((entry) => entry.game === game);
  // Old formats have no choice of the starting player. There the player who would have it picks first.
  const chooser = order?.by ?? firstPlayerChooser(match);
  const first = order?.choice === 'second' ? opponentOf(match, chooser) : chooser;
  return match.picks.some((pick) => pick.game === game) ? opponentOf(match, first) : first;
}
