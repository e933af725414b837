import { listOf } from '#shared/lib/lists';
import { finiteOrNull, numberOr } from '#shared/lib/numbers';
import { recordsIn } from '#shared/lib/records';

/** A player in the overall standings. */
export interface GroupStanding {
  id: string;
  name: string;
  wins: number;
  losses: number;
  draws: number;
  points?: number;
  matchPoints?: number;
}

export interface GroupRow {
  rank: number;
  name: string;
  /** Wins, losses and draws, for example "2-1-0". */
  record: string;
  points: number;
  /** Qualified or eliminated; null while this isn't known. */
  mark: 'Q' | 'E' | null;
}

export interface GroupTable {
  name: string;
  rows: GroupRow[];
  /** The number of rows above the qualification line; null without a line. */
  cutAfter: number | null;
}

/**
 * The table of each group, made from the overall standings. `qualifiers` are the ids of the players who advance, once
 * they are known.
 */
export function groupsView(
  groups: readonly { playerIds: readonly string[] }[],
  standings: readonly GroupStanding[],
  qualifiers?: readonly string[] | null,
): GroupTable[] {
  const through = Array.isArray(qualifiers) ? new Set(qualifiers) : null;
  return recordsIn(groups).map(({ playerIds }, index) => {
    const members = new Set(listOf(playerIds));
    const rows = recordsIn(standings)
      .filter(({ id }) => members.has(id))
      .map((player, place): GroupRow => {
        const { id, name, wins, losses, draws } = player;
        return {
          rank: place + 1,
          name,
          record: [wins, losses, draws].map((count) => numberOr(count, 0)).join('-'),
          points: finiteOrNull(player.points) ?? numberOr(player.matchPoints, 0),
          mark: through && (through.has(id) ? 'Q' : 'E'),
        };
      });
    return { name: `Group ${groupLetters(index)}`, rows, cutAfter: through && cutAfter(rows) };
  });
}

/** Null when a qualified player is ranked below one who isn't: then no line can separate them. */
function cutAfter(rows: readonly GroupRow[]): number | null {
  const marks = rows.map(({ mark }) => mark);
  const firstOut = marks.indexOf('E');
  if (firstOut < 0) return marks.length;
  return marks.lastIndexOf('Q') > firstOut ? null : firstOut;
}

/** A to Z, then AA, AB and so on. */
function groupLetters(index: number): string {
  const letter = String.fromCharCode('A'.charCodeAt(0) + (index % 26));
  return index < 26 ? letter : groupLetters(Math.floor(index / 26) - 1) + letter;
}
