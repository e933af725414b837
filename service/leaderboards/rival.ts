import type { Play, PlayedSeat } from '../matches/played-match';

/** Whom the player faced: the first who isn't an ally. */
export function rivalOf({ match, seat }: Play): PlayedSeat | null {
  const isAlly = ({ team }: PlayedSeat) => team !== undefined && team === seat.team;
  return match.seats.find((other) => other !== seat && !isAlly(other)) ?? null;
}
