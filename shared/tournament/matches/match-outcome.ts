import { type MatchState, soundMatch } from './match-state';

export type MatchOutcome =
  | { status: 'pending' }
  | { status: 'complete'; winnerId: string }
  /** The last game was a draw and is replayed. */
  | { status: 'replay' }
  | { status: 'draw' };

export function matchOutcome(state: MatchState): MatchOutcome {
  const { format, stage, p1, p2, games } = soundMatch(state);
  const isBestOf3 = format.gamesPerMatch === 3;
  const winsNeeded = isBestOf3 ? 2 : 1;
  const winner = [p1, p2].find(
    ({ id }) => games.filter(({ isDraw, winnerId }) => !isDraw && winnerId === id).length >= winsNeeded,
  );
  if (winner) return { status: 'complete', winnerId: winner.id };
  if (!games.at(-1)?.isDraw) return { status: 'pending' };

  // End a series of draws at some point, as the next round has to wait for it.
  const gamesUntilDraw = isBestOf3 ? 5 : 1;
  return { status: stage !== 'elimination' && games.length >= gamesUntilDraw ? 'draw' : 'replay' };
}

export function isOver(state: MatchState): boolean {
  const { status } = matchOutcome(state);
  return status === 'complete' || status === 'draw';
}
