/*
 * Turns a house desk into the office object that the staff editor works on. Staff, candidates and
 * viewer are getters that read `desk.house` on access, so they follow when the house is replaced.
 * The candidates are also narrowed by the `query` in `candidateSearch`, which the members tab
 * writes. Changes to a member go out as PATCH requests to that member's path, and a transfer of
 * ownership as a POST to a path of its own.
 */
import { HOUSE, type HouseDesk, housePath, sure } from '#modules/house-console/house-desk';
import { broughtAtOnce } from '#modules/kit/frame/at-once';
import { replace, sendEdit } from '#modules/kit/frame/edits';
import { kept } from '#modules/kit/frame/kept';
import { Problem } from '#modules/kit/frame/problem';
import { type StaffMember, type StaffOffice, staffMember } from '#modules/kit/staff/staff-office';
import { House, type HouseMember } from '#shared/api/houses';
import { HOUSE_ADMIN_ROLE_LABELS } from '#shared/houses/house-members';
import { ownValue } from '#shared/lib/records';

/** Houses can have hundreds of members. */
const CANDIDATES_MAX = 30;

/** The search for members to add to the staff. */
export const candidateSearch = kept((_: HouseDesk) => ({ entered: '', query: '' }));

function memberOf(entry: HouseMember): StaffMember {
  return staffMember({ ...entry, displayName: entry.displayName ?? '' });
}

/** Whether a member has a role or individual permissions. */
function isStaff({ role, permissions }: HouseMember): boolean {
  // Overrides count in both directions: a plain MEMBER with one entry in `permissions.remove` is
  // staff too. Missing permissions count as no overrides.
  return role !== 'MEMBER' || Boolean(permissions?.add.length || permissions?.remove.length);
}

/** The staff of a house, for the staff editor. */
export const houseOffice = kept((desk: HouseDesk): StaffOffice => {
  const { frame, host } = desk;
  // This is a function, not a stored array, because `desk.house` is reassigned after changes. An
  // absent roster reads as empty.
  const roster = () => desk.house.roster ?? [];

  const memberPath = (playerId: string) => housePath(desk, 'members', playerId);

  return {
    frame,
    kind: 'house',
    get staff() {
      const { ownerId } = desk.house;
      return roster()
        .filter(isStaff)
        .map((entry) => ({ ...memberOf(entry), isPrimary: entry.playerId === ownerId }));
    },
    get candidates() {
      // The limit is applied after the filter, so a search can reach members far down the roster.
      // With 200 members and 45 matches, the first 30 matches are returned.
      const query = candidateSearch(desk).query.toLowerCase();
      return roster()
        .filter((entry) => !isStaff(entry) && memberOf(entry).name.toLowerCase().includes(query))
        .slice(0, CANDIDATES_MAX)
        .map((entry) => ({ ...memberOf(entry), role: null }));
    },
    get viewer() {
      const { viewerRole, viewerCan, ownerId, viewerAssignableRoles, viewerGrantable } = desk.house;
      return {
        playerId: host.playerId,
        role: viewerRole ?? '',
        isPrimary: ownerId !== '' && ownerId === host.playerId,
        can: viewerCan,
        assignable: viewerAssignableRoles,
        grantable: viewerGrantable,
      };
    },
    words: {
      add: 'Add',
      added: (name, role) => `${name} is now ${role}.`,
      addFailed: 'Could not add that person',
      save: 'Save changes',
      transfer: 'Transfer ownership',
      transferQuestion: (name) =>
        sure(
          `Make ${name} the owner of this House? You become a Moderator (or a regular member if the Moderator limit is full), and custom permissions are reset for both of you.`,
          'Transfer ownership',
        ),
    },
    // A role without a known label is shown as it is, and an empty one as "Unknown role".
    roleLabel: (role) => ownValue(HOUSE_ADMIN_ROLE_LABELS, role) ?? (role || 'Unknown role'),
    picture: host.picture,
    mayOwn: () => true,

    add: (playerId, changes) => replace(host, 'PATCH', memberPath(playerId), { action: 'role', ...changes }),
    save: (member, changesOf) =>
      sendEdit(host, {
        path: memberPath(member.id),
        known: member,
        // Fetches the whole house and picks the member from its roster. The result is undefined if
        // the house did not arrive or the member is no longer in it.
        async newest() {
          const house = await broughtAtOnce(host.api('GET', housePath(desk)), House);
          const entry = house?.roster?.find(({ playerId }) => playerId === member.id);
          return entry && memberOf(entry);
        },
        body(newest) {
          // `changesOf` can give a Problem, which is passed on in place of a body. Otherwise the
          // newest role is the default and the changes are spread over it: if they hold no role
          // and the member is now an OFFICER, the body says OFFICER.
          const changes = changesOf(newest);
          return changes instanceof Problem ? changes : { action: 'role', role: newest.role, ...changes };
        },
      }),
    transfer: (playerId) => host.api('POST', housePath(desk, 'transfer'), { playerId }),
    refresh: desk.refresh,
    notices: { page: desk, place: HOUSE },
  };
});
