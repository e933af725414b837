import type { FirstPlayerMethod } from './first-player';
import type { TrackerKey } from './trackers';

/** Two players, three or four players each for themselves, or any other team or multiplayer game. */
export type FormatMode = '1v1' | 'pod3' | 'pod4' | 'multi';

/** Best of one or best of three. */
export type MatchLength = 'bo1' | 'bo3';

export interface GameFormat {
  /** Unique within its game only. */
  id: string;
  name: string;
  modes: readonly FormatMode[];
  /** The life each player starts with or, when the format counts up, the score that wins. */
  lifeDefault: number;
  /** The main tracker first. */
  trackers: readonly TrackerKey[];
  countUp?: true;
  firstPlayer: FirstPlayerMethod;
  /** The winner of the roll-off chooses to play or draw first. */
  winnerChooses?: true;
  /** 0 for no turn timer. */
  timerDefaultMins: number;
  ranked: boolean;
  /** The only modes in which ranked play is allowed; absent for all. */
  rankedModes?: readonly FormatMode[];
  /** The default first. */
  matchLengths: readonly MatchLength[];
  /** Played with a deck built beforehand. */
  constructed?: true;
}
