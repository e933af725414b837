import type { Play, PlayedSeat } from '../matches/played-match';

/** Whom the player faced: everybody who isn't an ally. */
export function rivalsOf({ match, seat }: Play): PlayedSeat[] {
  const isAlly = ({ team }: PlayedSeat) => team !== undefined && team === seat.team;
  return match.seats.filter((other) => other !== seat && !isAlly(other));
}
