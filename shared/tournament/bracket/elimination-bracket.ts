import { listOf } from '#shared/lib/lists';
import { numberOr } from '#shared/lib/numbers';
import { ownValue, recordOf, recordsIn } from '#shared/lib/records';
import { sortedBy } from '#shared/lib/sorting';
import { writtenText } from '#shared/lib/texts';

export interface BracketMatch {
  /** The index in the round. The winners of slots 0 and 1 meet in slot 0 of the next round, and so on. */
  slot: number;
  /** Null means a bye; only the first round has any. */
  p1: string | null;
  p2: string | null;
  winnerId?: string | null;
}

export interface EliminationBracket {
  /** A power of two. With fewer players the best seeds have byes. */
  size: number;
  /** The rounds so far, in order. */
  rounds: BracketMatch[][];
}

/** A player's final place. Players who lost in the same round share a place. */
export interface BracketFinish {
  playerId: string;
  finishRound: number;
  place: number;
}

/** The key of a match in records such as `winners`. */
export function matchKey(round: number, slot: number): string {
  return `${writtenText(round)}-${writtenText(slot)}`;
}

/** The seeds in the order of their positions in the bracket, so that the best meet as late as possible. */
export function seedOrder(size: number): number[] {
  if (!(size >= 1)) throw new Error(`seedOrder: size must be at least 1, got ${size}`);
  if (!Number.isInteger(Math.log2(size))) {
    throw new Error(`seedOrder: size must be a power of 2, got ${size}`);
  }
  let order = [1];
  while (order.length < size) {
    const sumOfPair = order.length * 2 + 1;
    order = order.flatMap((seed) => [seed, sumOfPair - seed]);
  }
  return order;
}

/** Creates the bracket with its first round. `players` are sorted by seed, best first. */
export function singleElimBracket(players: readonly string[]): EliminationBracket {
  const count = listOf(players).length;
  if (count < 2) throw new Error(`singleElimBracket: need at least 2 players, got ${count}`);
  let size = 2;
  while (size < count) size *= 2;
  const firstRound = pairUp(seedOrder(size).map((seed) => players[seed - 1] ?? null));
  return { size, rounds: [firstRound.map(withByeDecided)] };
}

function pairUp(players: readonly (string | null)[]): BracketMatch[] {
  return Array.from({ length: players.length / 2 }, (_, slot) => ({
    slot,
    p1: players[slot * 2] ?? null,
    p2: players[slot * 2 + 1] ?? null,
    winnerId: null,
  }));
}

function withByeDecided(match: BracketMatch): BracketMatch {
  const isBye = match.p1 === null || match.p2 === null;
  return isBye ? { ...match, winnerId: match.p1 ?? match.p2 } : match;
}

/** Adds the winners of the latest round, by match key. Once all are known, the next round is added, too. */
export function advanceBracket(
  bracket: EliminationBracket,
  winners: Readonly<Record<string, string>>,
): EliminationBracket {
  const rounds = roundsOf(bracket);
  const latest = rounds.length - 1;
  const decided = rounds.map((round, index) =>
    round.map((match) => {
      const winner = index === latest && ownValue(recordOf(winners), matchKey(index, match.slot));
      const isDecision = !match.winnerId && winner && (winner === match.p1 || winner === match.p2);
      return isDecision ? { ...match, winnerId: winner } : { ...match };
    }),
  );
  const through = decided[latest]?.map(({ winnerId }) => winnerId ?? null) ?? [];
  const isRoundOver = through.length > 1 && !through.includes(null);
  return { ...bracket, rounds: isRoundOver ? [...decided, pairUp(through)] : decided };
}

/** The rounds so far; empty for a broken bracket. */
export function roundsOf(bracket: EliminationBracket | null | undefined): BracketMatch[][] {
  return listOf(recordOf(bracket).rounds).map(recordsIn);
}

/** No real bracket has more rounds, so a larger size means broken data. */
const MOST_ROUNDS = 16;

/** The total number of rounds, including future ones; 0 for a broken bracket. */
export function roundCountOf(bracket: EliminationBracket | null | undefined): number {
  const count = Math.log2(numberOr(recordOf(bracket).size, 0));
  return Number.isInteger(count) && count > 0 && count <= MOST_ROUNDS ? count : 0;
}

/** All players who are out, and the champion, best place first. */
export function bracketFinish(bracket: EliminationBracket): BracketFinish[] {
  const final = roundCountOf(bracket) - 1;
  if (final < 0) return [];
  const rows = roundsOf(bracket).flatMap((round, finishRound) =>
    round.flatMap(({ p1, p2, winnerId }) => {
      if (!winnerId) return [];
      const loser = winnerId === p1 ? p2 : p1;
      const isFinal = finishRound === final;
      return [
        ...(isFinal ? [{ playerId: winnerId, finishRound, place: 1 }] : []),
        ...(loser ? [{ playerId: loser, finishRound, place: 2 ** (final - finishRound) + 1 }] : []),
      ];
    }),
  );
  return sortedBy(rows, (a, b) => a.place - b.place);
}

/** The ids of the players who advance to the elimination stage, best first. */
export function topCutSeeds(rows: readonly { playerId: string }[], cutSize: number): string[] {
  return recordsIn(rows)
    .slice(0, Math.max(0, numberOr(cutSize, 0)))
    .map(({ playerId }) => playerId);
}
