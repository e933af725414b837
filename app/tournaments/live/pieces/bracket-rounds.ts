/*
 * Groups the flat list of matches by round and names the rounds for display.
 */
import type { LiveMatch } from '#shared/api/live-tournament-events';

/** Number of rounds → their names. Larger brackets are numbered. */
const LIVE_ROUND_NAMES: Readonly<Record<number, readonly string[]>> = {
  2: ['Round 1', 'Finals'],
  3: ['Round 1', 'Semis', 'Finals'],
};

interface BracketRound {
  round: number;
  name: string;
  matches: LiveMatch[];
}

export function bracketRounds(bracket: readonly LiveMatch[]): BracketRound[] {
  // The 0 covers an empty bracket, where `Math.max` would otherwise give -Infinity; the result is
  // then an empty array.
  const count = Math.max(0, ...bracket.map(({ round }) => round));
  // The names depend on the total: the second of 3 rounds is "Semis", the second of 4 is "Round
  // 2". A round number without matches still gets an entry, with an empty list.
  return Array.from({ length: count }, (_, index) => ({
    round: index + 1,
    name: LIVE_ROUND_NAMES[count]?.[index] ?? `Round ${index + 1}`,
    matches: bracket.filter(({ round }) => round === index + 1),
  }));
}
