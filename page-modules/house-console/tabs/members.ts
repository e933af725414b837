/*
 * Draws the staff of a house, a search for members to add to it, the full roster and, for some
 * viewers, the invite code. The staff parts and their events get their office through
 * `houseOffice`, so they work on the same desk state. The search has two stages: typing stores the
 * text as `entered`, and submitting the form stores it as `query`, which filters the candidates.
 * The controls offered depend on the viewer's rights.
 */
import { type HouseDesk, type HouseTab, houseAllows } from '#modules/house-console/house-desk';
import { emptyLine, housePanel } from '#modules/house-console/house-pieces';
import { personList, personRow } from '#modules/house-console/person-row';
import { hostRules } from '#modules/kit/frame/host-rules';
import { type Entered, pageEvents, pieceEvents, type Sent } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import { searchField } from '#modules/kit/pieces/fields';
import { staffEvents, unsavedStaff } from '#modules/kit/staff/staff-editor';
import { candidateList, staffList } from '#modules/kit/staff/staff-list';
import { staffRights, staffRules } from '#modules/kit/staff/staff-rights';
import { hubChip } from '#modules/organizer-hub/hub-pieces';
import { HOUSE_ADMIN_ROLE_LABELS } from '#shared/houses/house-members';
import { html, type Markup } from '#shared/lib/markup';
import { ownValue } from '#shared/lib/records';
import { candidateSearch, houseOffice } from './house-office';
import { inviteCode, inviteCodeEvents } from './invite-code';
import { memberButton, memberEvents } from './member-changes';

const on = pageEvents<HouseDesk>()({
  inputs: {
    // Keeps the typed text so that a redraw can put it back into the field. It does not filter
    // yet: the list follows when the form is submitted.
    query({ value }: Entered, desk) {
      candidateSearch(desk).entered = value;
    },
  },
  forms: {
    'staff-search'({ fields }: Sent & { se: string }, desk) {
      // The query is trimmed here but `entered` is not, so " pim " stays in the field as typed
      // while the filter looks for "pim".
      candidateSearch(desk).query = fields.text('q').trim();
    },
  },
});

/**
 * The staff are listed even when the permission rules are unavailable. In that case a note above
 * the list says why the controls are missing.
 */
function drawStaff(desk: HouseDesk): Markup {
  const office = houseOffice(desk);
  return housePanel(
    {
      title: 'Staff and permissions',
      key: 'staff',
      className: 'qlmr-oh-staffed',
      marks: { 'data-se': 'house' },
    },
    html`
      ${!staffRules() && html`<p class="qlmr-oh-note">Permission controls are unavailable on this page.</p>`}
      ${office.staff.length > 0 ? staffList(office, office.staff) : emptyLine('No staff yet.')}`,
  );
}

function drawCandidates(desk: HouseDesk): Markup | false {
  const office = houseOffice(desk);
  // Missing rights count as no assignable roles. A viewer who can assign none gets no panel, as a
  // candidate could not be given a role.
  const mayAdd = Boolean(staffRights(office)?.assignable.length);
  return (
    mayAdd &&
    housePanel(
      {
        title: 'Add staff from members',
        key: 'candidates',
        className: 'qlmr-oh-staffadd',
        marks: { 'data-se': 'house' },
      },
      html`
        <form class="qlmr-oh-search qlmr-oh-find"${on.form('staff-search', { se: 'house' })} novalidate>
          ${searchField({
            name: 'q',
            label: 'Filter members',
            value: candidateSearch(desk).entered,
            on: on.input('query'),
            control: { placeholder: 'Filter members by name' },
          })}
          ${button('Filter', { accent: 'cyan', submits: true })}
        </form>
        ${office.candidates.length > 0 ? candidateList(office) : emptyLine('No members match.')}`,
    )
  );
}

function drawMembers(desk: HouseDesk): Markup {
  // An absent roster is treated as empty, which gives the title "Members (0)" and the line for no
  // members.
  const { roster = [], viewerRole, viewerCan } = desk.house;
  return housePanel(
    { title: `Members (${roster.length})`, key: 'members', role: 'house-members' },
    roster.length === 0
      ? emptyLine('No members.')
      : personList(
          roster.map((member) => {
            // This is worked out for each row, because the answer also depends on the role of the
            // listed member. The same viewer may kick a plain member and have no buttons beside
            // the owner.
            const may = hostRules.houseMemberActions(viewerRole, viewerCan, member.role);
            return personRow(desk, member, {
              chips: hubChip(ownValue(HOUSE_ADMIN_ROLE_LABELS, member.role) ?? '', 'role'),
              buttons: html`
                ${may.kick && memberButton(desk, 'h-kick', member)}
                ${may.ban && memberButton(desk, 'h-ban', member)}`,
            });
          }),
        ),
  );
}

/**
 * The events of the staff editor expect an office, not a desk, so `pieceEvents` converts one to
 * the other. The other sets of events take the desk as it is.
 */
export const members: HouseTab = {
  draw: (desk) => html`
    ${drawStaff(desk)}
    ${drawCandidates(desk)}
    ${drawMembers(desk)}
    ${
      // Viewers who may edit the settings find the code there.
      !houseAllows(desk, 'settings.edit') && inviteCode(desk)
    }`,
  on: [on, pieceEvents(staffEvents, houseOffice), memberEvents, inviteCodeEvents],
  // Asks about the same office that the staff list is drawn from, so edits begun there are the
  // ones found.
  unsaved: (desk) => unsavedStaff(houseOffice(desk)),
};
