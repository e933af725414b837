/*
 * Holds the organizers and the player search of a tournament and fits them to the shared staff
 * editor. `loadOrganizers` and the search write into the state behind `organizersOf`; the office
 * reads that state through getters and turns the editor's steps into requests. After a change,
 * `refresh` brings the tournament and the list up to date.
 */
import { broughtAtOnce } from '#modules/kit/frame/at-once';
import { sendEdit } from '#modules/kit/frame/edits';
import { broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { candidate, type StaffOffice, type StaffWords, staffMember } from '#modules/kit/staff/staff-office';
import { staffRules } from '#modules/kit/staff/staff-rights';
import { consoleMediaUrl } from '#modules/tournament-console/console-links';
import type { Desk } from '#modules/tournament-console/desk/desk';
import { consoleCan, consoleRoleLabel } from '#modules/tournament-console/rights';
import type { FoundPlayers } from '#shared/api/share-targets';
import type { StaffEntry } from '#shared/api/staff';
import { TournamentStaff } from '#shared/api/tournament-calls';
import { ORGANIZER_ACTIONS } from '#shared/permissions/domains';

interface Organizers {
  /** Null until loaded. */
  staff: readonly StaffEntry[] | null;
  /**
   * Can be true while `staff` still holds an earlier list, because a failed reload leaves that
   * list in place.
   */
  hasFailed: boolean;
  search: string;
  /** Null before the first search. */
  found: FoundPlayers | null;
  hasSearchFailed: boolean;
}

export const organizersOf = kept(
  (): Organizers => ({ staff: null, hasFailed: false, search: '', found: null, hasSearchFailed: false }),
);

export async function loadOrganizers(desk: Desk): Promise<void> {
  const answer = await desk.frame.ask(desk.api('GET', '/organizers'), 'organizers');
  // Without an answer there is nothing to judge, so both the list and the failure flag stay as
  // they were.
  if (!answer) return;
  const loaded = broughtBy(answer, TournamentStaff);
  const state = organizersOf(desk);
  state.hasFailed = !loaded;
  if (!loaded) return;
  const { organizers, primaryId } = loaded;
  // Either sign marks the primary organizer: the entry's own flag or an id equal to `primaryId`.
  // An entry without the flag therefore still counts if its id matches.
  state.staff = organizers.map((entry) => ({
    ...entry,
    isPrimary: entry.isPrimary || entry.playerId === primaryId,
  }));
}

const pathOf = (playerId: string) => `/organizers/${encodeURIComponent(playerId)}`;

/** Connects the shared staff editor with the organizers of a tournament. */
export const organizerOffice = kept(
  (desk: Desk): StaffOffice => ({
    frame: desk.frame,
    confirm: desk.confirm,
    kind: 'tournament',
    // A getter, like the next two, because the office is kept: each read sees the current state,
    // where a plain property would hold what was there when the office was made.
    get staff() {
      return (organizersOf(desk).staff ?? []).map(staffMember);
    },
    get candidates() {
      return (organizersOf(desk).found ?? []).map(candidate);
    },
    // The primary organizer acts as host whatever `role` says. Without staff rules `can` stays
    // empty.
    get viewer() {
      const { tournament, console } = desk;
      const isPrimary = tournament.isPrimary === true;
      return {
        playerId: console.host.mePlayerId,
        role: isPrimary ? 'host' : (tournament.role ?? ''),
        isPrimary,
        can: staffRules() ? ORGANIZER_ACTIONS.filter((action) => consoleCan(tournament, action)) : [],
        assignable: tournament.viewerAssignableRoles,
        grantable: tournament.viewerGrantable,
      };
    },
    words: wordsFor(desk),
    roleLabel: consoleRoleLabel,
    picture: (avatarUrl) => consoleMediaUrl(desk.console.host, avatarUrl),
    mayOwn: ({ role }) => role === 'host',

    add: (playerId, changes) => desk.api('POST', '/organizers', { playerId, ...changes }),
    save: (member, changesOf) =>
      sendEdit(desk, {
        path: pathOf(member.id),
        known: member,
        // Asks the service again because the known list may be out of date. Gives undefined if
        // nothing usable comes back or the member is no longer listed.
        async newest() {
          const loaded = await broughtAtOnce(desk.api('GET', '/organizers'), TournamentStaff);
          const entry = loaded?.organizers.find(({ playerId }) => playerId === member.id);
          return entry && staffMember(entry);
        },
        body: changesOf,
      }),
    remove: (playerId) => desk.api('DELETE', pathOf(playerId)),
    transfer: (playerId) => desk.api('POST', '/transfer', { playerId }),
    left: () => desk.console.switchConsoleView('list'),
    async refresh() {
      // Happens before the waits, so that the old candidates are gone at once and a search answer
      // arriving meanwhile no longer fits the query.
      Object.assign(organizersOf(desk), { search: '', found: null, hasSearchFailed: false });
      await desk.refresh();
      await loadOrganizers(desk);
    },
  }),
);

/**
 * Built once per office, but the questions are functions, so they read the tournament's name when
 * they are asked and show a later renaming.
 */
function wordsFor(desk: Desk): StaffWords {
  return {
    add: 'Invite',
    added: (name, role) => `Invited ${name} as ${role}. They must accept before they get access.`,
    addFailed: 'Could not invite that person',
    save: 'Save changes',
    transfer: 'Transfer ownership',
    transferQuestion: (name) => ({
      message: `Make ${name} the primary owner of "${desk.tournament.name}"? You stay a Host, and custom permissions are reset for both of you. Transferring rotates the organizer (owner) key: any device that only holds the old key loses access, while signed-in accounts keep their host access. This cannot be undone.`,
      yes: 'Transfer ownership',
      no: 'Keep',
      danger: true,
    }),
    leave: 'Leave tournament',
    leaveQuestion: () => ({
      message: `Leave "${desk.tournament.name || 'this tournament'}"? You will lose access to manage it.`,
      yes: 'Leave tournament',
      no: 'Keep',
      danger: true,
    }),
    keep: 'Keep',
  };
}
