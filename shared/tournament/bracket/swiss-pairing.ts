import { sortedUnique } from '#shared/lib/lists';
import type { Pairing } from './groups';

/** An earlier match or, without a second player, a bye. */
export interface Meeting {
  round: number;
  player1Id: string;
  player2Id?: string | null;
}

/** A player's id, or null for the bye when the number of players is odd. */
type Seat = string | null;

/**
 * Pairs the next Swiss round: neighbours in the standings who haven't met yet. With an odd number the lowest player
 * without a bye so far gets one. If repeated pairings can't be avoided, there are as few as possible, and the ones
 * played longest ago.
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
  /** The key from `meetingKey` → the latest round in which the two met. */
  lastMet: ReadonlyMap<string, number>;
  /** Only pairings up to this round may be repeated. */
  lastRepeated: number;
  /**
   * Remaining players → the number of repeats with which they couldn't be paired. Many attempts lead to the same
   * remaining players, so this saves most of the time.
   */
  deadEnds: Map<string, number>;
}

/** Pairs the players with at most `repeats` repeated pairings; null if that is impossible. */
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
