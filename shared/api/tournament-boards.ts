/*
 * Defines the readers for tournament boards, which `TournamentRecord` uses for `bracketView` and
 * `groupsView`; the `satisfies` clauses tie them to the bracket code's own types, so a conflicting
 * change on either side stops compilation.
 */
import {
  givenNumber,
  list,
  number,
  oneOf,
  optional,
  orNull,
  record,
  type Schema,
  text,
} from '#shared/lib/reading';
import type { BracketView as BracketBoard } from '#shared/tournament/bracket/bracket-view';
import type { GroupTable as GroupBoard } from '#shared/tournament/bracket/groups-view';

/** Brackets and groups in the form that consoles and TVs draw. */

const side = { name: text, seed: orNull(number) };
/**
 * A field added to `side` appears both here and in `champion`.
 */
const cell = record({
  ...side,
  score: orNull(number),
  state: oneOf(['pending', 'tbd', 'winner', 'loser', 'bye'], 'pending'),
});

/**
 * `Partial` lets top-level fields such as `header` be missing, but those present must still fit
 * the board type.
 */
export const BracketView = record({
  columns: list(
    record({
      title: text,
      matches: list(
        record({
          a: cell,
          b: cell,
          status: oneOf(['pending', 'live', 'final', 'bye'], 'pending'),
          table: orNull(number),
        }),
      ),
    }),
  ),
  champion: orNull(record(side)),
  /** Figures of the current round. */
  header: optional(record({ roundLabel: text, tablesTotal: number, tablesReported: number })),
}) satisfies Schema<Partial<BracketBoard>>;

/**
 * Checked against the whole type, without `Partial`. In a row, the key `record` is a text column,
 * not the imported function.
 */
export const GroupTable = record({
  name: text,
  rows: list(
    record({ rank: number, name: text, record: text, points: number, mark: orNull(oneOf(['Q', 'E'])) }),
  ),
  cutAfter: orNull(givenNumber),
}) satisfies Schema<GroupBoard>;
