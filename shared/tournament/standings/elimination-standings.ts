import { recordsIn } from '#shared/lib/records';
import { sortedBy } from '#shared/lib/sorting';
import {
  bracketFinish,
  type EliminationBracket,
  roundsOf,
} from '#shared/tournament/bracket/elimination-bracket';

export interface EliminationRow {
  playerId: string;
  /** The final place and the round of the last match; both null while the player is in the bracket. */
  place: number | null;
  finishRound: number | null;
  alive: boolean;
  rank: number;
}

/** The standings of the elimination stage: remaining players by seed, then eliminated ones by place. */
export function eliminationStandings(
  bracket: EliminationBracket,
  seeds: readonly { playerId: string }[],
): EliminationRow[] {
  const finishes = new Map(bracketFinish(bracket).map((row) => [row.playerId, row]));
  const players = (roundsOf(bracket)[0] ?? []).flatMap(({ p1, p2 }) => [p1, p2]).filter((id) => id !== null);

  const rows = players.map((playerId) => {
    const { place = null, finishRound = null } = finishes.get(playerId) ?? {};
    return { playerId, place, finishRound, alive: place === null };
  });
  const seeded = recordsIn(seeds).map(({ playerId }) => playerId);
  const seedOf = ({ playerId }: { playerId: string }) =>
    seeded.includes(playerId) ? seeded.indexOf(playerId) : seeded.length;
  return sortedBy(
    rows,
    (a, b) => (a.place ?? 0) - (b.place ?? 0),
    (a, b) => seedOf(a) - seedOf(b),
  ).map((row, index) => ({ ...row, rank: index + 1 }));
}
