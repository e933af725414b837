import { differenceLists } from '#shared/lib/lists';
import { type MatchState, soundMatch } from './match-state';
import { bansOf } from './match-steps';

/** The slugs of the heroes that a player can choose for the current game. */
export function legalHeroes(state: MatchState, player: string): string[] {
  const match = soundMatch(state);
  const { format, p1, p2, games } = match;
  const isP1 = player === p1.id;
  const side = isP1 ? p1 : p2;
  const opponent = isP1 ? p2 : p1;
  const banned = bansOf(match, opponent.id);
  const winners = games
    .filter(({ isDraw, winnerId }) => !isDraw && winnerId === side.id)
    .flatMap(({ p1Hero, p2Hero }) => (isP1 ? p1Hero : p2Hero) ?? []);

  const spent = [
    ...(format.heroRule === 'lockout' ? [side.lockedHeroes] : []),
    ...(format.heroRule === 'play_all' ? [side.playedHeroes] : []),
    ...(format.gamesPerMatch === 3 && format.bo3DistinctWinners ? [winners] : []),
  ];
  // Skip a restriction that would leave the player without any hero, or the match couldn't continue.
  return spent.reduce<string[]>(
    (heroes, gone) => {
      const left = differenceLists(heroes, gone);
      return left.length > 0 ? left : heroes;
    },
    differenceLists(side.roster, banned),
  );
}
