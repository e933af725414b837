import type { Pairing } from './groups';

/** A match or, without a second player, a bye of an earlier round. */
interface Meeting {
  player1Id: string;
  player2Id?: string | null;
}

/** A player or, as null, the bye that an odd number of players needs. */
type Seat = string | null;

/**
 * Pairs the next Swiss round: neighbours in the standings, best first, who haven't met. Of an odd number the lowest who
 * hasn't done so yet sits out. Only when there is no such pairing for everybody do the earliest meetings stop counting,
 * so these have to come in the order of the rounds.
 */
export function pairSwissRound(ranked: readonly string[], meetings: readonly Meeting[]): Pairing<string>[] {
  const seats: Seat[] = ranked.length % 2 === 0 ? [...ranked] : [...ranked, null];
  const met = new Set(
    meetings.flatMap(({ player1Id, player2Id = null }) => [
      meetingKey(player1Id, player2Id),
      meetingKey(player2Id, player1Id),
    ]),
  );
  const tables = seats.length / 2;
  return pairUnmet(seats, met, new Set()) ?? pairSwissRound(ranked, meetings.slice(tables));
}

function meetingKey(a: Seat, b: Seat): string {
  return `${a} ${b}`;
}

/** Null when somebody would have to meet the same opponent again. */
function pairUnmet(
  seats: readonly Seat[],
  met: ReadonlySet<string>,
  deadEnds: Set<string>,
): Pairing<string>[] | null {
  const [first, ...others] = seats;
  if (!first) return [];
  // Many ways to pair the best leave the same players over, who are tried once.
  const key = seats.join(' ');
  if (deadEnds.has(key)) return null;
  for (const opponent of others) {
    if (met.has(meetingKey(first, opponent))) continue;
    const left = others.filter((other) => other !== opponent);
    const rest = pairUnmet(left, met, deadEnds);
    if (rest) return [{ p1: first, p2: opponent }, ...rest];
  }
  deadEnds.add(key);
  return null;
}
