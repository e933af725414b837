import type { PlayerRecord } from '#shared/api/players';
import { isWebcamGame } from '#shared/games/catalog';
import { PLAYABLE_GAME_TYPES, type PlayableGameType } from '#shared/games/game-types';
import { DAY_MS, MINUTE_MS } from '#shared/lib/dates';
import { type Chance, chanceOf } from '../../core/chance';
import type { PlayedMatch } from '../played-match';
import { type Duel, type PlayOut, samplePlay } from './sample-play';
import { tournamentMatches } from './sample-tournaments';

/** How far the sample matches reach back. */
const PAST_MS = 400 * DAY_MS;

/** The number of sample matches for each game. */
function matchCount(gameType: PlayableGameType): number {
  if (gameType === 'DICE_THRONE') return 3200;
  if (gameType === 'MTG') return 700;
  return isWebcamGame(gameType) ? 220 : 70;
}

/** Some matches in person stay unconfirmed, as in reality. */
function placeOf(gameType: PlayableGameType, chance: Chance): Pick<Duel, 'surface' | 'isConfirmed'> {
  if (isWebcamGame(gameType) && !chance.onceIn(7)) return { surface: 'online' };
  return { surface: 'casual', isConfirmed: !chance.onceIn(3) };
}

function everydayMatches(
  gameType: PlayableGameType,
  pool: readonly PlayerRecord[],
  now: number,
  playOut: PlayOut,
): PlayedMatch[] {
  const chance = chanceOf(`evenings of ${gameType}`);
  const total = matchCount(gameType);
  return Array.from({ length: total }, (_, index) =>
    playOut({
      id: `sample-${gameType}-${index + 1}`,
      players: chance.two(pool),
      ...placeOf(gameType, chance),
      endedAt: now - MINUTE_MS - Math.floor((PAST_MS / total) * (index + chance.number(0, 9) / 10)),
    }),
  );
}

/** For each game the players with a rating in it; only they get sample matches. */
export function experiencedPlayers(players: readonly PlayerRecord[]) {
  return PLAYABLE_GAME_TYPES.map((gameType) => ({
    gameType,
    pool: players.filter(({ skillRatings }) => skillRatings[gameType] != null),
  }));
}

/** Generates the matches of the sample players before the start of the service. */
export function sampleMatches(
  experienced: ReturnType<typeof experiencedPlayers>,
  now: number,
): PlayedMatch[] {
  return experienced.flatMap(({ gameType, pool }) => {
    if (pool.length < 3) return [];
    const playOut = samplePlay(gameType);
    return [
      ...everydayMatches(gameType, pool, now, playOut),
      ...tournamentMatches(gameType, pool, now, playOut),
    ];
  });
}
