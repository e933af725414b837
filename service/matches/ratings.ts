import type { PlayerRecord } from '#shared/api/players';
import type { GameType } from '#shared/games/game-types';
import { ratingSurface } from '#shared/games/rating';
import { areOnOneSide } from '#shared/games/sides';
import { roundTo } from '#shared/lib/numbers';
import type { PlayedMatch, PlayedSeat } from './played-match';

export const FIRST_RATING = 1200;
/** The most rating points that a player can win or lose in one match. */
const STAKE = 32;

/** The expected score of the first player against the second, by the Elo formula. */
export function chanceToWin(rating: number, rivalRating: number): number {
  return 1 / (1 + 10 ** ((rivalRating - rating) / 400));
}

/** `eloRating` dates from before ratings were kept for each game, and belongs to Dice Throne. */
export function ratingIn({ skillRatings, eloRating }: PlayerRecord, gameType: GameType): number {
  return skillRatings[gameType] ?? (gameType === 'DICE_THRONE' ? eloRating : FIRST_RATING);
}

function setRating(player: PlayerRecord, gameType: GameType, rating: number): void {
  player.skillRatings = { ...player.skillRatings, [gameType]: rating };
  if (gameType === 'DICE_THRONE') player.eloRating = rating;
}

/** Each game has a single rating: from online matches where it can be played online, else from matches in person. */
export const isRated = ({ isRanked, gameType, surface }: PlayedMatch) =>
  isRanked && (surface === 'online') === (ratingSurface(gameType) === 'ranked');

const POINTS = { WIN: 1, DRAW: 0.5, LOSS: 0 };

const sideOf = ({ player, team }: PlayedSeat) => ({ id: player.id, ...(team && { team }) });

/** The rating points that a player gains or loses. Several opponents count as one with their average rating. */
export function gainFrom(
  { seats }: PlayedMatch,
  seat: PlayedSeat,
  ratingOf: (player: PlayerRecord) => number,
): number {
  const rivals = seats.filter((other) => !areOnOneSide(sideOf(seat), sideOf(other)));
  if (!seat.result || rivals.length === 0) return 0;
  const strength = rivals.reduce((sum, { player }) => sum + ratingOf(player), 0) / rivals.length;
  return roundTo(STAKE * (POINTS[seat.result] - chanceToWin(ratingOf(seat.player), strength)));
}

/** Applies the match to its players' ratings and returns the function that undoes it. */
export function moveRatings(match: PlayedMatch): () => void {
  const { gameType, seats } = match;
  const gains = seats
    .filter(({ result }) => result)
    .map((seat) => ({
      player: seat.player,
      gain: gainFrom(match, seat, (player) => ratingIn(player, gameType)),
    }));
  const move = (direction: 1 | -1) => {
    // Write the rating even if it doesn't change: a player's first rated match may be a draw, and must still give them
    // a rating.
    for (const { player, gain } of gains)
      setRating(player, gameType, ratingIn(player, gameType) + direction * gain);
  };
  move(1);
  return () => move(-1);
}
