import type { TournamentMatch } from '#shared/api/tournaments';
import { type Desk, kept } from '#shared/console-ui/desk/desk';
import type { TournamentAction } from '#shared/permissions/action-labels';
import { pageEvents } from '#shared/ui/page-module/page-events';
import { roundOf } from './round';

/** Whoever holds one of these sees the tables. */
export const TABLE_RIGHTS = ['result.report', 'table.assign'] as const satisfies readonly TournamentAction[];

/** By the ids of the matches. */
const places = kept(() => new Map<string, number>());

/**
 * Moves the tables that need somebody to the front, and those that are done to the end. Only when it is asked for: a
 * table that moved by itself would have somebody else's result confirmed by a press that was meant for its neighbour.
 */
export function bringForward(desk: Desk): void {
  const order = places(desk);
  order.clear();
  for (const match of roundOf(desk.tournament).matches) order.set(match.id, placeOf(match));
}

function placeOf({ status, pendingResult, pendingTeamResult }: TournamentMatch): number {
  if (status === 'complete') return 1;
  return pendingResult || pendingTeamResult ? -1 : 0;
}

/** Where the table stands among the others. In a new round, who sits it out comes last. */
export function orderOf(desk: Desk, { id, player2Id }: TournamentMatch): number {
  return places(desk).get(id) ?? (player2Id ? 0 : 1);
}

export const tableOrderEvents = pageEvents<Desk>()({
  actions: {
    'show-playing'(_, desk) {
      bringForward(desk);
      desk.frame.redraw();
      desk.frame.root.querySelector('.qlmr-tn-tables')?.scrollIntoView({ block: 'start' });
    },
  },
});
