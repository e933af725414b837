/*
 * Draws the rows of the staff and of the search results. A full row combines the viewer's rights
 * with the member's draft to decide on its chips, role select, permissions toggle, buttons and,
 * when expanded, the permission panel. No state is changed here: the controls raise the events of
 * `staffEvents`, and the next drawing reads the result. Hiding a control isn't the only check, as
 * the handlers that send requests test again whether the viewer may do it.
 */
import { avatar } from '#modules/kit/pieces/avatar';
import { button } from '#modules/kit/pieces/button';
import { icon, lineIcon } from '#modules/kit/pieces/icon';
import { pill } from '#modules/kit/pieces/pill';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { renderPermissionPanel } from './permission-panel';
import { draftOf, isChanging, isOpen, isOwnRow, staffEvents as on, rowData, rowKey } from './staff-editor';
import type { StaffMember, StaffOffice } from './staff-office';
import { type DraftedMember, mayTransfer, type StaffRights, staffRights } from './staff-rights';
import './staff.css';

const CHEVRON = lineIcon(html`<path d="m6 9 6 6 6-6"/>`, 'qlmr-oh-permtoggle__ico');

/**
 * Undefined leaves the choice of tone to `pill`.
 */
const CHIP_TONES = { role: undefined, warn: 'gold', closed: undefined } as const;

function staffChip(text: string, kind: keyof typeof CHIP_TONES): Markup {
  return pill(text, { tone: CHIP_TONES[kind], className: `chip qlmr-oh-chip qlmr-oh-chip--${kind}` });
}

/** The members, with the controls that the viewer may use. */
export function staffList(office: StaffOffice, members: readonly StaffMember[]): Markup {
  // Worked out once for all rows. If it is null, no row gets a role select, permissions or the
  // buttons for editing.
  const rights = staffRights(office);
  return html`<ul class="qlmr-staff qlmr-oh-staff">${members.map((member) => renderStaffRow(office, rights, member))}</ul>`;
}

/** Search results to add members from. Somebody who is already on the staff is listed without controls. */
export function candidateList(office: StaffOffice): Markup {
  const rights = staffRights(office);
  return html`
    <ul class="qlmr-staff qlmr-oh-staff qlmr-oh-results">
      ${office.candidates.map((candidate) => {
        const member = office.staff.find(({ id }) => id === candidate.id);
        if (!member) return renderStaffRow(office, rights, candidate);
        return html`
          <li class="qlmr-staff__row qlmr-oh-staffrow" data-key="${rowKey(candidate)}">
            ${drawName(office, candidate, staffChip(member.isPending ? 'Invite pending' : 'Already staff', 'closed'))}
          </li>`;
      })}
    </ul>`;
}

function renderStaffRow(office: StaffOffice, rights: StaffRights | null, member: StaffMember): Markup {
  const { isPrimary, isPending, role } = member;
  const rk = rowKey(member);
  const isEditable = rights?.mayEdit(member) ?? false;
  // Pending invites get no draft, and so neither a role select nor permissions; their chips and
  // buttons remain.
  const draft = rights && !isPending && draftOf(office, rights, member);
  // The primary owner gets no permissions to edit. Other members need `grants`; candidates have
  // none yet, so their null `role` is enough.
  const hasPermissions = draft && !isPrimary && (role === null || member.grants);
  const chips = html`
    ${
      isPrimary &&
      html`
        <span class="qlmr-staff__owner qlmr-oh-crown" title="Primary owner">
          ${pill(html`${icon('crown')}Primary owner`, { tone: 'gold' })}
        </span>`
    }
    ${role !== null && staffChip(office.roleLabel(role), 'role')}
    ${isPending && role !== null && staffChip('Invite pending', 'warn')}`;
  // A row can still be marked as open when its permissions can't be shown any more, so both are
  // needed.
  const isShown = hasPermissions && isOpen(office, member);
  return html`
    <li class="qlmr-staff__row qlmr-oh-staffrow${isPrimary && ' is-primary'}${isShown && ' is-open'}" data-key="${rk}" data-pid="${member.id}" data-rk="${rk}">
      ${drawName(office, member, chips)}
      <div class="qlmr-staff__actions qlmr-oh-staffrow__actions" role="group" aria-label="${member.name}">
        ${isEditable && draft && drawRole(office, member, draft, rights?.assignable ?? [])}
        ${
          hasPermissions &&
          button(html`Permissions${CHEVRON}`, {
            size: 'sm',
            accent: 'gold',
            className: `qlmr-oh-permtoggle${isShown ? ' is-open' : ''}`,
            on: html`${on.action('staff-open', rowData(office, member))}${attributes({ 'aria-expanded': String(isOpen(office, member)) })}`,
          })
        }
        ${drawButtons(office, member, isEditable, draft)}
      </div>
      ${isShown && renderPermissionPanel(office, rights, member, draft)}
    </li>`;
}

function drawName(office: StaffOffice, member: StaffMember, chips: Markup): Markup {
  const { name, avatarUrl } = member;
  return html`
    ${avatar({ name, url: office.picture(avatarUrl) })}
    <div class="qlmr-staff__who">
      <span class="qlmr-staff__name qlmr-oh-staffrow__name">${name}${isOwnRow(office, member) && html`<span class="qlmr-oh-you"> (you)</span>`}</span>
      ${chips}
    </div>`;
}

function drawRole(
  office: StaffOffice,
  member: StaffMember,
  { role }: DraftedMember,
  assignable: readonly string[],
): Markup {
  const rk = rowKey(member);
  // The current role is put first if the viewer can't give it; otherwise the browser would show
  // another role as selected. With the role 'c' and only 'a' and 'b' to give, the options are 'c',
  // 'a', 'b'.
  const roles = assignable.includes(role) ? assignable : [role, ...assignable];
  return html`
    <select name="role"${attributes({ id: `role-${rk}`, 'aria-label': `Role for ${member.name}`, disabled: isChanging(office) })}${on.change('staff-role', rowData(office, member))}>
      ${roles.map(
        (one) =>
          html`<option${attributes({ value: one, selected: one === role })}>${office.roleLabel(one)}</option>`,
      )}
    </select>`;
}

function drawButtons(
  office: StaffOffice,
  member: StaffMember,
  isEditable: boolean,
  draft: DraftedMember | false | null,
): (Markup | false)[] {
  const { words, remove } = office;
  const data = rowData(office, member);
  const disabled = isChanging(office);
  const isNew = member.role === null;
  const isOwn = isOwnRow(office, member);
  // `draft` can be false or null, so this isn't a plain boolean; the `=== true` below settles
  // that. Candidates are left out, as their choices are sent by the add button.
  const hasChanges = draft && !isNew && (draft.isNewRole || draft.hasNewGrants);
  const removal = member.isPending ? 'Cancel invite' : 'Remove';
  const small = { size: 'sm', disabled } as const;
  // Entries that are false stand for buttons that don't apply. The viewer's own row offers leaving
  // without any right to edit, except to the primary owner and for a pending invite; removing
  // others needs `isEditable`. Without `office.remove` neither is offered.
  return [
    // With expanded permissions, the save button is below them instead.
    isEditable &&
      hasChanges === true &&
      !isOpen(office, member) &&
      button(words.save, { ...small, look: 'primary', on: on.action('staff-save', data) }),
    isEditable &&
      isNew &&
      !member.isPending &&
      button(words.add, { ...small, accent: 'cyan', on: on.action('staff-add', data) }),
    mayTransfer(office, member) &&
      button(words.transfer, { ...small, icon: 'crown', on: on.action('staff-transfer', data) }),
    !isNew &&
      remove !== undefined &&
      (isOwn ? !member.isPrimary && !member.isPending : isEditable) &&
      button(isOwn ? words.leave : removal, {
        ...small,
        look: 'ghost',
        on: on.action('staff-remove', { ...data, self: isOwn ? '1' : '0' }),
      }),
  ];
}
