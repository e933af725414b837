import { isWebcamGame } from './catalog';
import { isGameType } from './game-types';

/** The displayed name of the skill rating. */
export const RATING_LABEL = 'ELO';

/** The default leaderboard of a game: ranked online games, or confirmed results in person. */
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

/**
 * When the user changes the game, switches from the old game's default leaderboard to the new one's. Another
 * leaderboard stays selected.
 */
export function surfaceForGameSwitch<S extends string>(
  surface: S,
  from: unknown,
  to: unknown,
): S | RatingSurface {
  return surface === ratingSurface(from) ? ratingSurface(to) : surface;
}
