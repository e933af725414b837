import { isWebcamGame } from './catalog';
import { isGameType } from './game-types';

/** The word for the skill rating wherever one is shown. */
export const RATING_LABEL = 'ELO';

/** The board on which a game's leaderboard opens: online ranked play, or confirmed results from real tables. */
export type RatingSurface = 'ranked' | 'throne_room';

export interface ResultsNotice {
  title: string;
  body: string;
}

export function ratingSurface(gameType: unknown): RatingSurface {
  return isGameType(gameType) && !isWebcamGame(gameType) ? 'throne_room' : 'ranked';
}

const IN_PERSON_RESULTS: Readonly<ResultsNotice> = {
  title: 'In-person results',
  body: `Confirmed Local Play and Tournament: Local Play results count toward your in-person ${RATING_LABEL}. This game has no webcam play, so the online boards stay empty.`,
};

export function inPersonResultsNotice(gameType: unknown): Readonly<ResultsNotice> | null {
  return ratingSurface(gameType) === 'throne_room' ? IN_PERSON_RESULTS : null;
}

/** A scope that was the old game's default follows the new game's; a scope of the user's own choice stays. */
export function surfaceForGameSwitch<S extends string>(
  surface: S,
  from: unknown,
  to: unknown,
): S | RatingSurface {
  return surface === ratingSurface(from) ? ratingSurface(to) : surface;
}
