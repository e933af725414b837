/*
 * Offers a button that raises the table number of a match by one and sends it to the service. The
 * new number is worked out when the button is drawn and travels with the press.
 */
import { isBusy } from '#modules/kit/frame/changes';
import { pageEvents } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import { change } from '#modules/tournament-console/desk/change';
import type { Desk } from '#modules/tournament-console/desk/desk';
import { consoleCan } from '#modules/tournament-console/rights';
import type { TournamentMatch } from '#shared/api/tournaments';
import type { Markup } from '#shared/lib/markup';

/** The place of changes to table numbers (see `Change.place`). */
export const TABLE_NUMBERS = 'table numbers';

export const tableNumberEvents = pageEvents<Desk>()({
  actions: {
    'table-assign-start': change<{ match: string; next: string }>({
      place: TABLE_NUMBERS,
      // The number arrives as text and is converted, as the body should hold a number.
      send: ({ match, next }, desk) =>
        desk.api('PATCH', `/matches/${encodeURIComponent(match)}/table`, { table: Number(next) }),
      failure: 'Could not update the table number.',
    }),
  },
});

/** Moves a match to the next table number. */
export function tableNumberButton(desk: Desk, { id, table }: TournamentMatch): Markup | false {
  // Table 4 becomes 5, and a match without a table gets 1. Viewers without the right get false,
  // which draws nothing.
  return (
    consoleCan(desk.tournament, 'table.assign') &&
    button('Set table #', {
      look: 'ghost',
      size: 'sm',
      disabled: isBusy(desk, TABLE_NUMBERS),
      on: tableNumberEvents.action('table-assign-start', { match: id, next: (table ?? 0) + 1 }),
    })
  );
}
