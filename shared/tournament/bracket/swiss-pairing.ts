import { sortedUnique } from '#shared/lib/lists';
import type { Pairing } from './groups';

/** A match or, without a second player, a bye of an earlier round. */
export interface Meeting {
  round: number;
  player1Id: string;
  player2Id?: string | null;
}

/** A player or, as null, the bye that an odd number of players needs. */
type Seat = string | null;

/**
 * Pairs the next Swiss round: neighbours in the standings, best first, who haven't met. Of an odd number the lowest who
 * hasn't done so yet sits out. Where some have to meet again, they are as few as can be, and it is long ago for them.
 */
export function pairSwissRound(ranked: readonly string[], meetings: readonly Meeting[]): Pairing<string>[] {
  const seats: Seat[] = ranked.length % 2 === 0 ? [...ranked] : [...ranked, null];
  const lastMet = new Map<string, number>();
  for (const { round, player1Id, player2Id = null } of meetings) {
    for (const key of [meetingKey(player1Id, player2Id), meetingKey(player2Id, player1Id)]) {
      lastMet.set(key, Math.max(round, lastMet.get(key) ?? round));
    }
  }
  const rounds = sortedUnique([...lastMet.values()]);
  for (let repeats = 0; repeats <= seats.length / 2; repeats++) {
    for (const lastRepeated of repeats === 0 ? [0] : rounds) {
      const pairings = pairUp(seats, repeats, { lastMet, lastRepeated, deadEnds: new Map() });
      if (pairings) return pairings;
    }
  }
  return [];
}

function meetingKey(a: Seat, b: Seat): string {
  return `${a} ${b}`;
}

interface Search {
  /** The latest round in which two met, by `meetingKey`. */
  lastMet: ReadonlyMap<string, number>;
  /** Those who met after this round may not meet again. */
  lastRepeated: number;
  /** Many ways to pair the best leave the same players over, who are tried once for so many repeats. */
  deadEnds: Map<string, number>;
}

/** Null when more than so many would have to meet the same opponent again. */
function pairUp(seats: readonly Seat[], repeats: number, search: Search): Pairing<string>[] | null {
  const [first, ...others] = seats;
  if (!first) return [];
  const { lastMet, lastRepeated, deadEnds } = search;
  const key = seats.join(' ');
  if ((deadEnds.get(key) ?? -1) >= repeats) return null;
  for (const opponent of others) {
    const met = lastMet.get(meetingKey(first, opponent));
    if (met !== undefined && (repeats === 0 || met > lastRepeated)) continue;
    const left = others.filter((other) => other !== opponent);
    const rest = pairUp(left, met === undefined ? repeats : repeats - 1, search);
    if (rest) return [{ p1: first, p2: opponent }, ...rest];
  }
  deadEnds.set(key, repeats);
  return null;
}
