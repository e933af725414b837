/*
 * Offers the buttons that archive, cancel or delete a tournament, as far as its status and the
 * organizer's rights allow. Each asks for confirmation before its request. The three share one
 * place, so while one request runs all the buttons are disabled, and one outcome line reports for
 * them.
 */
import { isBusy, outcome } from '#modules/kit/frame/changes';
import { pageEvents } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import { panel } from '#modules/kit/pieces/panel';
import { change } from '#modules/tournament-console/desk/change';
import type { Desk } from '#modules/tournament-console/desk/desk';
import type { Section } from '#modules/tournament-console/desk/sections';
import { consoleCan } from '#modules/tournament-console/rights';
import { html } from '#shared/lib/markup';

const ENDING = 'ending';

const quoted = ({ tournament }: Desk) => `"${tournament.name || 'this tournament'}"`;

const on = pageEvents<Desk>()({
  actions: {
    'event-archive': change({
      place: ENDING,
      ask: (_, desk) => ({
        message: `Archive ${quoted(desk)}? It moves out of your active list.`,
        yes: 'Archive',
      }),
      send: (_, desk) => desk.api('POST', '/archive', {}),
      failure: 'Could not archive this tournament.',
    }),
    'event-cancel': change({
      place: ENDING,
      ask: (_, desk) => ({
        message: `Cancel ${quoted(desk)}? Attendees are notified and paid entries are refunded.`,
        yes: 'Cancel tournament',
        danger: true,
      }),
      send: (_, desk) => desk.api('POST', '/cancel', {}),
      failure: 'Could not cancel this tournament.',
    }),
    'event-delete': change({
      place: ENDING,
      ask: (_, desk) => ({
        message: `Delete ${quoted(desk)}? This cannot be undone. Paid entries are refunded.`,
        yes: 'Delete',
        danger: true,
      }),
      // An empty path addresses the tournament itself.
      send: (_, desk) => desk.api('DELETE', ''),
      failure: 'Could not delete this tournament.',
      reloads: false,
      // No record is left to load after a deletion, so the reload is turned off and the console
      // returns to its list.
      done: (_, desk) => desk.console.switchConsoleView('list'),
    }),
  },
});

/** Archives, cancels or deletes the tournament. */
export const ending: Section = {
  needs: ['event.archive', 'event.delete'],
  on,
  draw(desk) {
    const { tournament } = desk;
    const { status } = tournament;
    const disabled = isBusy(desk, ENDING);
    const mayArchive = consoleCan(tournament, 'event.archive');
    // Buttons that don't apply stay in the array as false. With both rights, `registration` gives
    // Cancel tournament and Delete, `complete` gives Archive and Delete, and `archived` gives only
    // Delete. The `event.archive` right covers cancelling too.
    const buttons = [
      mayArchive &&
        ['complete', 'cancelled'].includes(status) &&
        button('Archive', { disabled, on: on.action('event-archive') }),
      mayArchive &&
        ['registration', 'active'].includes(status) &&
        button('Cancel tournament', { look: 'danger', disabled, on: on.action('event-cancel') }),
      consoleCan(tournament, 'event.delete') &&
        button('Delete', { look: 'danger', disabled, on: on.action('event-delete') }),
    ];
    // Leaves out the whole panel rather than drawing an empty one, for example for an archived
    // tournament when the organizer may archive but not delete.
    if (!buttons.some(Boolean)) return null;
    return panel(
      { title: 'Event', key: 'ending', className: 'qlmr-tn-section' },
      html`<div class="qlmr-tn-chips">${buttons}</div>${outcome(desk, ENDING)}`,
    );
  },
};
