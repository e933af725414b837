/*
 * Generates a game's past tournaments as finished matches. tournamentMatches draws a name, the
 * settings and eight players for each tournament, and playRounds has them play three rounds, with
 * playOut producing the matches. The wins so far decide the pairs of the next round, so the rounds
 * must be played in order.
 */
import type { PlayerRecord } from '#shared/api/players';
import { isWebcamGame } from '#shared/games/catalog';
import type { PlayableGameType } from '#shared/games/game-types';
import { DAY_MS, HOUR_MS } from '#shared/lib/dates';
import { chunksOf, shuffled } from '#shared/lib/lists';
import { type Chance, chanceOf } from '../../core/chance';
import type { PastTournament, PlayedMatch } from '../played-match';
import type { PlayOut } from './sample-play';

const NAMES = [
  'Lanternford Open',
  'Kettle Cup',
  'Second Saturday',
  'Harvest Table',
  'Long Night League',
] as const;
const FIELD = 8;
const ROUNDS = 3;

/** Pairs players with the same number of wins, as in Swiss rounds. */
function playRounds(
  tournament: PastTournament,
  field: readonly PlayerRecord[],
  beganAt: number,
  playOut: PlayOut,
): PlayedMatch[] {
  const wins = new Map<PlayerRecord, number>(field.map((player) => [player, 0]));
  const winsOf = (player: PlayerRecord) => wins.get(player) ?? 0;
  const matches: PlayedMatch[] = [];
  for (let round = 1; round <= ROUNDS; round += 1) {
    // The sort works on a copy and keeps the field's order among equals, so round 1, with all wins
    // at 0, pairs neighbours in the field.
    const pairs = chunksOf(
      [...field].sort((a, b) => winsOf(b) - winsOf(a)),
      2,
    );
    for (const [table, [one, other]] of pairs.entries()) {
      if (!one || !other) continue;
      const match = playOut({
        id: `${tournament.id}-${round}-${table + 1}`,
        players: [one, other],
        surface: tournament.isOnline ? 'online' : 'throne_room',
        endedAt: beganAt + round * HOUR_MS,
        tournament,
      });
      for (const { player, result } of match.seats) {
        if (result === 'WIN') wins.set(player, winsOf(player) + 1);
      }
      matches.push(match);
    }
  }
  return matches;
}

const fieldOf = (pool: readonly PlayerRecord[], chance: Chance) =>
  shuffled(pool, () => chance.number(0, 9999) / 10_000).slice(0, FIELD);

/** Matches of small tournaments in the past. */
export function tournamentMatches(
  gameType: PlayableGameType,
  pool: readonly PlayerRecord[],
  now: number,
  playOut: PlayOut,
): PlayedMatch[] {
  // A pool that can't fill the field gives no tournaments at all.
  if (pool.length < FIELD) return [];
  const chance = chanceOf(`tournaments of ${gameType}`);
  const count = gameType === 'DICE_THRONE' ? 14 : 4;
  return Array.from({ length: count }, (_, index) => {
    // The number in the name runs against the index: of 14 tournaments, the latest is called 14
    // and the oldest 1.
    const tournament = {
      id: `sample-tournament-${gameType}-${index + 1}`,
      name: `${chance.one(NAMES)} ${count - index}`,
      isOnline: isWebcamGame(gameType) && !chance.onceIn(3),
      isUnrated: chance.onceIn(5),
    };
    // The first began 9 days ago and each further one 25 days earlier, so the fourteenth began 9 +
    // 25 × 13 = 334 days ago.
    return playRounds(tournament, fieldOf(pool, chance), now - (9 + 25 * index) * DAY_MS, playOut);
  }).flat();
}
