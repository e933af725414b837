import type { GameType } from '#shared/games/game-types';
import { hasHeroes } from '#shared/games/has-heroes';
import type { Combat, Play } from '../matches/played-match';
import { count, emptyTally, type Tally } from '../matches/tallies';

/** A player's totals over their matches up to some point. */
export interface Career {
  games: Set<GameType>;
  /** This and the following fields count only games with heroes. */
  duels: Tally;
  heroes: Map<string, Tally>;
  /** Slugs of heroes with which the player has won. */
  winners: Set<string>;
}

export const newCareer = (): Career => ({
  games: new Set(),
  duels: emptyTally(),
  heroes: new Map(),
  winners: new Set(),
});

export function goOn(career: Career, play: Play): void {
  const { match, seat } = play;
  career.games.add(match.gameType);
  if (!hasHeroes(match.gameType)) return;
  count(career.duels, play);
  if (!seat.pick) return;
  const hero = career.heroes.get(seat.pick) ?? emptyTally();
  career.heroes.set(seat.pick, hero);
  count(hero, play);
  if (seat.result === 'WIN') career.winners.add(seat.pick);
}

export const mostWithOneHero = ({ heroes }: Career, figure: keyof Combat) =>
  Math.max(0, ...[...heroes.values()].map(({ combat }) => combat[figure]));
