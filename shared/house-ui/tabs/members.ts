/*
 * Draws the members tab: the staff, a search for members to add to them, the whole roster and, for
 * some viewers, the invite code. The staff panels work on the office that houseOffice gives for
 * the desk, while the roster comes from desk.house. The search keeps two texts, the one typed and
 * the one submitted, and the drawing uses both.
 */
import { type HouseDesk, type HouseTab, houseAllows } from '#shared/house-ui/house-desk';
import { personRow } from '#shared/house-ui/person-row';
import { HOUSE_ADMIN_ROLE_LABELS } from '#shared/houses/house-members';
import { hubChip } from '#shared/hub-ui/hub-pieces';
import { html, type Markup } from '#shared/lib/markup';
import { ownValue } from '#shared/lib/records';
import { button } from '#shared/ui/kit/button';
import { searchField } from '#shared/ui/kit/fields';
import { empty } from '#shared/ui/kit/notices';
import { panel } from '#shared/ui/kit/panel';
import { houseMemberActions } from '#shared/ui/page-module/hub-core';
import { pageEvents, pieceEvents } from '#shared/ui/page-module/page-events';
import { staffEvents, staffOutcome, unsavedStaff } from '#shared/ui/staff/staff-editor';
import { candidateList, staffList } from '#shared/ui/staff/staff-list';
import { staffRights, staffRules } from '#shared/ui/staff/staff-rights';
import { candidateSearch, houseOffice } from './house-office';
import { inviteCode, inviteCodeEvents } from './invite-code';
import { memberButton, memberEvents } from './member-changes';

/**
 * Typing changes only what was entered, and submitting makes it the query. After typing "ann " the
 * query is still the old one; the submit sets it to "ann".
 */
const on = pageEvents<HouseDesk>()({
  inputs: {
    query({ value }, desk) {
      const search = candidateSearch(desk);
      // Kept exactly as typed, because the field is drawn from this value. Trimming waits for the
      // submit.
      search.entered = value;
      // Whoever clears the field wants to see all again.
      if (value === '') search.query = '';
    },
  },
  forms: {
    filter(_, desk) {
      const search = candidateSearch(desk);
      search.query = search.entered.trim();
    },
  },
});

function drawStaff(desk: HouseDesk): Markup {
  const office = houseOffice(desk);
  return panel(
    { title: 'Staff and permissions', key: 'staff' },
    html`
      ${!staffRules() && html`<p class="qlmr-oh-note">Permission controls are unavailable on this page.</p>`}
      ${staffOutcome(office)}
      ${office.staff.length > 0 ? staffList(office, office.staff) : empty('No staff yet.')}`,
  );
}

function drawCandidates(desk: HouseDesk): Markup | false {
  const office = houseOffice(desk);
  // Missing rights and an empty assignable list both come out as false here, and then the whole
  // panel is left out.
  const mayAdd = Boolean(staffRights(office)?.assignable.length);
  // Looks at the submitted query, not at the typed text, so that an empty list isn't blamed on a
  // filter that was never submitted.
  const isSearch = candidateSearch(desk).query !== '';
  return (
    mayAdd &&
    panel(
      { title: 'Add staff from members', key: 'candidates' },
      html`
        <form class="qlmr-oh-find"${on.form('filter')}>
          ${searchField({
            name: 'q',
            label: 'Filter members',
            value: candidateSearch(desk).entered,
            on: on.input('query'),
            control: { placeholder: 'Filter members by name' },
          })}
          ${button('Filter', { submits: true })}
        </form>
        ${office.candidates.length > 0 ? candidateList(office) : empty(isSearch ? 'No members match.' : 'Everybody here is staff already.')}`,
    )
  );
}

/**
 * The rights are worked out for each row from the viewer's role and permissions and the member's
 * role. The same viewer may therefore get a kick button beside one member and none beside another.
 */
function drawMembers(desk: HouseDesk): Markup {
  // A house without a roster is drawn like an empty one, with "Members (0)" as the title.
  const { roster = [], viewerRole, viewerCan } = desk.house;
  return panel(
    { title: `Members (${roster.length})`, key: 'members' },
    roster.length === 0
      ? empty('No members.')
      : html`
          <ul class="qlmr-staff qlmr-oh-housemembers">
            ${roster.map((member) => {
              const may = houseMemberActions(viewerRole, viewerCan, member.role);
              return personRow(desk, member, {
                chips: hubChip(ownValue(HOUSE_ADMIN_ROLE_LABELS, member.role) ?? '', 'role'),
                buttons: html`
                  ${may.kick && memberButton(desk, 'kick', member)}
                  ${may.ban && memberButton(desk, 'ban', member)}`,
              });
            })}
          </ul>`,
  );
}

/** Who belongs to the house, and who of them runs it. */
export const members: HouseTab = {
  // Each panel drawn here needs its handlers in the list below, or its buttons would have nothing
  // to answer them. The staff handlers are paired with houseOffice, the source that the staff
  // panels draw from.
  draw: (desk) => html`
    ${drawStaff(desk)}
    ${drawCandidates(desk)}
    ${drawMembers(desk)}
    ${
      // Whoever edits the settings finds it there.
      !houseAllows(desk, 'settings.edit') && inviteCode(desk)
    }`,
  on: [on, pieceEvents(staffEvents, houseOffice), memberEvents, inviteCodeEvents],
  unsaved: (desk) => unsavedStaff(houseOffice(desk)),
};
