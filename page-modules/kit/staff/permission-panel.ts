/*
 * Draws the expanded permissions of one row: a group of check boxes for each entry of
 * `permissionGroups`, and below them a save button. A tick isn't sent at once; it raises
 * 'staff-tick', whose handler keeps it in the row's draft, and the boxes are drawn from the
 * `permissions` of the drafted member. The save button raises 'staff-save', which sends the
 * draft's changes.
 */
import { button } from '#modules/kit/pieces/button';
import { checkBox } from '#modules/kit/pieces/fields';
import { html, type Markup } from '#shared/lib/markup';
import { isChanging, staffEvents as on, rowData, rowKey } from './staff-editor';
import type { StaffMember, StaffOffice } from './staff-office';
import { type DraftedMember, OUTRANKED, permissionGroups, type StaffRights } from './staff-rights';

/** Check boxes for all permissions of a member. */
export function renderPermissionPanel(
  office: StaffOffice,
  rights: StaffRights,
  member: StaffMember,
  { permissions }: DraftedMember,
): Markup {
  // Prefixes the name of each box, because several rows can be expanded at once and have the same
  // actions.
  const rk = rowKey(member);
  // A viewer who may not edit the member gets the reason once at the top, not again at each box
  // with that lock, and no save button. Candidates (`role` null) have no save button either: their
  // ticks are sent by the add button of the row.
  const isLocked = !rights.mayEdit(member);
  return html`
    <div class="qlmr-staff__permissions qlmr-oh-perms" data-key="permissions" data-role="perms" data-rk="${rk}">
      ${isLocked && html`<p class="qlmr-staff__lock">${OUTRANKED}</p>`}
      <p>
        Ticked means allowed. Permissions marked <em>role default</em> come with the role; unticking one removes it for
        this person only. Changing the role resets these to the new role's defaults.
      </p>
      <div class="qlmr-staff__groups">
        ${[...permissionGroups(rights, office, permissions)].map(
          ([group, items]) => html`
            <fieldset class="qlmr-oh-permgroup" data-key="${group}">
              <legend>${group}</legend>
              ${items.map(({ action, label, isAllowed, isDefault, lock }) =>
                checkBox({
                  name: `${rk} ${action}`,
                  label: html`
                    ${label}
                    ${isDefault && html` <em>role default</em>`}
                    ${lock && lock !== OUTRANKED && html`<small>${lock}</small>`}`,
                  checked: isAllowed,
                  disabled: lock !== '',
                  className: `qlmr-oh-perm${isAllowed ? ' is-on' : ''}${lock ? ' is-locked' : ''}`,
                  on: on.change('staff-tick', { ...rowData(office, member), act: action }),
                  control: { title: lock || null },
                }),
              )}
            </fieldset>`,
        )}
      </div>
      ${
        !isLocked &&
        member.role !== null &&
        html`<div class="qlmr-oh-perms__bar qlmr-actions">${button(office.words.save, {
          look: 'primary',
          icon: 'check',
          disabled: isChanging(office),
          on: on.action('staff-save', rowData(office, member)),
        })}</div>`
      }
    </div>`;
}
