import type { Play, PlayedSeat } from '../matches/played-match';

/** The player's opponents: everybody at the table who isn't on the same team. */
export function rivalsOf({ match, seat }: Play): PlayedSeat[] {
  const isAlly = ({ team }: PlayedSeat) => team !== undefined && team === seat.team;
  return match.seats.filter((other) => other !== seat && !isAlly(other));
}
