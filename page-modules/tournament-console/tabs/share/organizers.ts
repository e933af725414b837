/*
 * Shows who organizes the tournament and lets those with the right invite more people. Typing in
 * the search field stores the text and, after a pause, runs `findPlayers`, which puts its result
 * into the state shared with `organizerOffice`. The staff editor handles changes to members and
 * candidates through that office. Drawing only reads the state, so loading, failure and empty
 * results each need their own sign there.
 */
import { broughtBy } from '#modules/kit/frame/host-api';
import { pageEvents, pieceEvents } from '#modules/kit/frame/page-events';
import { searchField } from '#modules/kit/pieces/fields';
import { empty, failed, loading, message } from '#modules/kit/pieces/notices';
import { panel } from '#modules/kit/pieces/panel';
import { staffEvents, staffOutcome, unsavedStaff } from '#modules/kit/staff/staff-editor';
import { candidateList, staffList } from '#modules/kit/staff/staff-list';
import { staffRights, staffRules } from '#modules/kit/staff/staff-rights';
import type { Desk } from '#modules/tournament-console/desk/desk';
import type { Section } from '#modules/tournament-console/desk/sections';
import { FoundPlayers } from '#shared/api/share-targets';
import { html, type Markup } from '#shared/lib/markup';
import { loadOrganizers, organizerOffice, organizersOf } from './organizer-office';

const QUERY_MIN = 2;

const on = pageEvents<Desk>()({
  actions: { 'share-organizers-reload': (_, desk) => loadOrganizers(desk) },
  inputs: {
    // Stores the text at once because a redraw fills the field from it; only the request waits for
    // a pause in typing.
    shareOrganizerSearch({ value }, desk) {
      organizersOf(desk).search = value;
      desk.frame.whenQuiet('players', () => findPlayers(desk));
    },
  },
});

async function findPlayers(desk: Desk): Promise<void> {
  const state = organizersOf(desk);
  const query = state.search.trim();
  state.hasSearchFailed = false;
  // The trimmed text counts, so “n” is too short and “ne” is enough. Null instead of an empty list
  // keeps “No players found.” away when nothing was searched. No request follows, hence the
  // explicit redraw.
  if (query.length < QUERY_MIN) {
    state.found = null;
    desk.frame.redraw();
    return;
  }
  const path = `/players/search?q=${encodeURIComponent(query)}`;
  const answer = await desk.frame.ask(desk.console.host.api('GET', path), 'players');
  // The search may have changed since, e.g. because an invitation has cleared it.
  if (!answer || state.search.trim() !== query) return;
  state.found = broughtBy(answer, FoundPlayers);
  // An empty result is still an array and therefore truthy: finding nobody isn't a failure.
  state.hasSearchFailed = !state.found;
}

export const organizers: Section = {
  needs: ['staff.manage'],
  on: [on, pieceEvents(staffEvents, organizerOffice)],
  // An empty list counts as loaded; only null, the state before the first success, leads to a
  // request.
  load: (desk) => organizersOf(desk).staff ?? loadOrganizers(desk),
  unsaved: (desk) => unsavedStaff(organizerOffice(desk)),
  draw(desk) {
    const office = organizerOffice(desk);
    // False both without any staff rights and when there is no role that the viewer may assign.
    const mayInvite = Boolean(staffRights(office)?.assignable.length);
    return panel(
      { title: 'Organizers', className: 'qlmr-tn-section', key: 'organizers' },
      html`
        ${!staffRules() && html`<p>Permission controls are unavailable on this page.</p>`}
        ${staffOutcome(office)}
        ${drawStaff(desk)}
        ${mayInvite && drawInvite(desk)}`,
    );
  },
};

function drawStaff(desk: Desk): Markup {
  const { staff, hasFailed } = organizersOf(desk);
  // The order matters: a list loaded earlier stays visible after a failed reload, and the error
  // shows only while `staff` is null.
  if (staff?.length) return staffList(organizerOffice(desk), organizerOffice(desk).staff);
  if (staff) return empty('No organizers yet.');
  return hasFailed
    ? failed('Could not load the organizers.', on.action('share-organizers-reload'))
    : loading();
}

function drawInvite(desk: Desk): Markup {
  const { search, found, hasSearchFailed } = organizersOf(desk);
  return html`
    <div class="qlmr-tn-invite" data-key="invite">
      <h3>Invite an organizer</h3>
      <p class="qlmr-tn-hint">Invite a Quillmoor account. They accept from their own account before the role takes effect.</p>
      ${searchField({
        name: 'organizer',
        label: 'Search players by name',
        value: search,
        on: on.input('shareOrganizerSearch'),
        control: { placeholder: 'Search players by name…', 'data-field': 'shareOrganizerSearch' },
      })}
      ${hasSearchFailed && message({ tone: 'error', text: 'Could not search for players.' })}
      ${found?.length === 0 && html`<p class="qlmr-tn-hint">No players found.</p>`}
      ${found && found.length > 0 && candidateList(organizerOffice(desk))}
    </div>`;
}
