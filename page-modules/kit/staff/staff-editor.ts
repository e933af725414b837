/*
 * Keeps the unsaved state of the staff editor and handles its events. Changes of role and ticks
 * only alter the row's draft. The actions that send something look the member up anew by `rowKey`,
 * check what the viewer may do and pass their request to `runStaffRequest`. It runs them all under
 * the place `STAFF`, which lets `isChanging` cover them together, and its `loaded` step discards
 * drafts and expanded rows.
 */
import { LOSES_CHOICES } from '#modules/kit/frame/ask-before-leaving';
import { type Change, changeHandler, isBusy, outcome, say } from '#modules/kit/frame/changes';
import { kept } from '#modules/kit/frame/kept';
import { type Entered, pageEvents } from '#modules/kit/frame/page-events';
import { Problem } from '#modules/kit/frame/problem';
import type { Message } from '#modules/kit/pieces/notices';
import { saidText } from '#shared/api/refusal';
import { html, type Markup } from '#shared/lib/markup';
import type { Noticeboard, StaffChanges, StaffMember, StaffOffice } from './staff-office';
import {
  type DraftedMember,
  draftedMember,
  mayTransfer,
  type StaffDraft,
  type StaffRights,
  staffRights,
} from './staff-rights';

/**
 * The place (see `changes.ts`) of all staff changes. Their results show there, too, unless the office has `notices`.
 */
const STAFF = 'staff';
const PICK_ROLE = 'Pick a role you are allowed to assign.';

/** The state of the editor, by `rowKey`. */
interface StaffEditorState {
  /** Rows with expanded permissions. */
  open: Set<string>;
  drafts: Map<string, StaffDraft>;
}

/**
 * The event handlers change `open` and `drafts` in place, so the same office object must be passed
 * each time to find them again.
 */
const editors = kept((_: StaffOffice): StaffEditorState => ({ open: new Set(), drafts: new Map() }));

/**
 * Members and candidates have different keys: somebody who has left the staff and is found again must not inherit the
 * state of the old row.
 */
export function rowKey({ id, role }: StaffMember): string {
  // Player 42 has the key 'p:42' as a member and 'n:42' as a candidate.
  return `${role === null ? 'n' : 'p'}:${id}`;
}

export function isOpen(office: StaffOffice, member: StaffMember): boolean {
  return editors(office).open.has(rowKey(member));
}

/**
 * Worked out anew from the given record at each call, so 'staff-save' can apply the same draft to
 * a newer record of the member.
 */
export function draftOf(office: StaffOffice, rights: StaffRights, member: StaffMember): DraftedMember {
  return draftedMember(rights, member, editors(office).drafts.get(rowKey(member)));
}

/** The question to ask before unsaved roles and permissions are discarded, or null if there are none. */
export function unsavedStaff(office: StaffOffice): string | null {
  const rights = staffRights(office);
  // Only the staff counts: choices made for candidates don't raise the question.
  const isChanged = office.staff.some((member) => {
    const draft = rights && draftOf(office, rights, member);
    return draft?.isNewRole || draft?.hasNewGrants;
  });
  return isChanged ? LOSES_CHOICES : null;
}

/** Only one change at a time, because each can affect which others are allowed. */
export const isChanging = (office: StaffOffice) => isBusy(noticesOf(office).page, STAFF);

/** The result of the last change. */
export function staffOutcome(office: StaffOffice): Markup | null {
  const said = outcome(office, STAFF);
  return said && html`<div class="qlmr-staff__outcome" data-key="staff-outcome">${said}</div>`;
}

interface StaffChange extends Pick<Change<object, Noticeboard['page']>, 'ask' | 'done' | 'reloads'> {
  send(): ReturnType<StaffOffice['save']>;
  failure: string;
}

function runStaffRequest(office: StaffOffice, { failure, ...change }: StaffChange) {
  const { page, place } = noticesOf(office);
  const handle = changeHandler<object, Noticeboard['page']>({
    place: STAFF,
    saidIn: place,
    ...change,
    // The service's own text comes first. Otherwise a failed update of Ann with status 500 reads
    // 'Could not update Ann (500)'; without a status, the number is left out.
    failure: ({ status, data }) => saidText(data) || (status ? `${failure} (${status})` : failure),
    // Clears the state of all rows, not only of the changed one, as the drafts were made against
    // the old data.
    loaded() {
      const { open, drafts } = editors(office);
      open.clear();
      drafts.clear();
    },
  });
  return handle({}, page);
}

/**
 * Without `notices` the office itself serves as the page, with its own `refresh`.
 */
function noticesOf(office: StaffOffice): Noticeboard {
  return office.notices ?? { page: office, place: STAFF };
}

function tell(office: StaffOffice, message: Message): void {
  const { page, place } = noticesOf(office);
  say(page, place, message);
}

/** The member of a row, or null if the member has gone or the viewer may no longer edit them. */
function editable(office: StaffOffice, key: string) {
  // Looked up at the click, because the staff may have been reloaded since the button was drawn.
  const member = memberOf(office, key);
  const rights = staffRights(office);
  return member && rights?.mayEdit(member)
    ? { member, rights, draft: draftOf(office, rights, member) }
    : null;
}

function memberOf({ staff, candidates }: StaffOffice, key: string): StaffMember | undefined {
  return [...staff, ...candidates].find((member) => rowKey(member) === key);
}

/**
 * Has only the parts that the draft changes, so an unchanged draft gives an object without keys.
 * 'staff-save' tests for that.
 */
function changesOf({ role, isNewRole, hasNewGrants, grants }: DraftedMember): StaffChanges {
  return { ...(isNewRole && { role }), ...(hasNewGrants && { grants }) };
}

/** The data attributes of a row's controls. Hosts and their scripts rely on the names. */
interface Row {
  /** The row's `rowKey`. */
  rk: string;
  /** The kind of staff, as `StaffOffice.kind`. */
  se: string;
  pid: string;
  name: string;
}

export function rowData(office: StaffOffice, member: StaffMember): Row {
  return { rk: rowKey(member), se: office.kind, pid: member.id, name: member.name };
}

export const staffEvents = pageEvents<StaffOffice>()({
  actions: {
    'staff-open'({ rk }: Row, office) {
      // `delete` tells whether the row was expanded; if it wasn't, it is expanded now.
      const { open } = editors(office);
      if (!open.delete(rk)) open.add(rk);
    },

    'staff-add'({ rk }: Row, office) {
      const found = editable(office, rk);
      if (!found || !isAssignable(found)) return refuseRole(office);
      const { member, draft } = found;
      const { added, addFailed } = office.words;
      return runStaffRequest(office, {
        // The role is sent even if the draft doesn't count it as new, because `add` requires one.
        send: () => office.add(member.id, { ...changesOf(draft), role: draft.role }),
        failure: addFailed,
        done: () => added(member.name, office.roleLabel(draft.role)),
      });
    },

    'staff-save'({ rk }: Row, office) {
      const found = editable(office, rk);
      if (!found || found.member.isPending) return;
      const { member, rights, draft } = found;
      // Only a new role has to be assignable. An editable member who keeps a role that the viewer
      // can't give can still get other permissions.
      if (draft.isNewRole && !isAssignable(found)) return refuseRole(office);
      if (!draft.isNewRole && !draft.hasNewGrants) {
        return tell(office, { tone: 'neutral', text: 'No changes to save.' });
      }
      return runStaffRequest(office, {
        send: () =>
          office.save(member, (newest) => {
            // Compares the draft with the newest record, not with the one on the screen. If others
            // have already made the same changes, nothing is left to send; the staff is reloaded
            // and a `Problem` returned instead.
            const changes = changesOf(draftOf(office, rights, newest));
            if (Object.keys(changes).length > 0) return changes;
            void office.refresh();
            return new Problem('', `Somebody else has changed ${member.name} meanwhile. Look again.`);
          }),
        failure: `Could not update ${member.name}`,
        done: () => `Updated ${member.name}.`,
      });
    },

    'staff-remove'({ rk }: Row & { self: '1' | '0' }, office) {
      const { words, remove } = office;
      const member = memberOf(office, rk);
      if (!member || !remove) return;
      const failure = 'Could not remove that person';
      const send = () => remove(member.id);
      // Comes before the check with `editable`, as leaving doesn't depend on the right to edit
      // oneself. The primary owner and invited persons can't leave this way. Afterwards `left` is
      // called in place of a reload.
      if (isOwnRow(office, member)) {
        const isLeaving = !member.isPrimary && !member.isPending;
        const ask = () => words.leaveQuestion?.() ?? null;
        return (
          isLeaving &&
          runStaffRequest(office, { ask, send, failure, reloads: false, done: () => void office.left?.() })
        );
      }
      if (!editable(office, rk)) return;
      return runStaffRequest(office, {
        ask: () => ({
          ...(member.isPending
            ? // "Cancel" beside "Cancel invite" would be ambiguous.
              { message: `Cancel the invite for ${member.name}?`, yes: 'Cancel invite', no: 'Keep' }
            : { message: `Remove ${member.name} from the staff?`, yes: 'Remove', no: words.keep }),
          danger: true,
        }),
        send,
        failure,
        done: () => `Removed ${member.name}.`,
      });
    },

    'staff-transfer'({ rk }: Row, office) {
      const member = memberOf(office, rk);
      if (!member || !mayTransfer(office, member)) return;
      return runStaffRequest(office, {
        ask: () => office.words.transferQuestion(member.name),
        send: () => office.transfer(member.id),
        failure: 'Could not transfer ownership',
        done: () => `Ownership transferred to ${member.name}.`,
      });
    },
  },
  changes: {
    /** Discard changed permissions: the new role starts with its defaults. */
    'staff-role'({ rk, value }: Row & Entered, office) {
      editors(office).drafts.set(rk, { role: value, ticks: new Map() });
    },

    'staff-tick'({ rk, act, checked }: Row & Entered & { act: string }, office) {
      const { drafts } = editors(office);
      // A first tick makes a draft with `role` null, which means that no role was picked. A later
      // tick of the same action replaces the earlier one: ticking and then unticking a box leaves
      // one entry with false.
      const { role, ticks } = drafts.get(rk) ?? { role: null, ticks: new Map() };
      drafts.set(rk, { role, ticks: new Map([...ticks, [act, checked]]) });
    },
  },
});

/**
 * Without a player id the viewer owns no row, even if a member's id is empty, too.
 */
export function isOwnRow({ viewer }: StaffOffice, { id }: StaffMember): boolean {
  return viewer.playerId !== '' && viewer.playerId === id;
}

function isAssignable({ rights, draft }: { rights: StaffRights; draft: DraftedMember }): boolean {
  return rights.assignable.includes(draft.role);
}

function refuseRole(office: StaffOffice): void {
  tell(office, { tone: 'error', text: PICK_ROLE });
}
