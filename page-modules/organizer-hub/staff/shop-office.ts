/*
 * Connects the general staff editor to the staff of one shop. `loadShopStaff` keeps the list for
 * the visit, and `shopOffice` offers the editor a view of that state, the requests that change it
 * and the words to show. After a change, `refresh` loads the list again, while a transfer or
 * leaving reloads the visit, because the viewer's own permissions change with it.
 */
import { broughtAtOnce } from '#modules/kit/frame/at-once';
import { sendEdit } from '#modules/kit/frame/edits';
import { broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { shopPath } from '#modules/kit/frame/shop-path';
import { candidate, type StaffOffice, type StaffWords, staffMember } from '#modules/kit/staff/staff-office';
import { hubApiErrorText } from '#modules/organizer-hub/change';
import { type ShopVisit, shopAllows } from '#modules/organizer-hub/hub';
import type { FoundPlayers } from '#shared/api/share-targets';
import { StaffEntry } from '#shared/api/staff';
import { list } from '#shared/lib/reading';
import { ownValue } from '#shared/lib/records';
import { SHOP_ROLE_LABELS } from '#shared/permissions/role-labels';

/**
 * Kept apart from the office, so that the list and the search can change while the office object
 * remains the same.
 */
export const shopStaff = kept((_: ShopVisit) => ({
  /** Null until loaded. */
  staff: null as readonly StaffEntry[] | null,
  error: '',
  query: '',
  isSearching: false,
  /** The search results; null before a search. */
  found: null as FoundPlayers | null,
}));

/** Loads the staff, if the viewer may see it. */
export async function loadShopStaff(visit: ShopVisit): Promise<void> {
  // The staff stays null in this case, and no error is set.
  if (!shopAllows(visit.shop, 'staff.view')) return;
  const own = shopStaff(visit);
  own.error = '';
  const answer = await visit.frame.ask(visit.host.api('GET', shopPath(visit.shop.id, 'staff')), 'staff');
  if (!answer) return;
  const staff = broughtBy(answer, list(StaffEntry));
  // After a failure the earlier list remains, next to the error.
  if (staff) own.staff = staff;
  else own.error = hubApiErrorText(answer, 'Could not load the staff');
}

/** The shop's staff, for the staff editor. */
export const shopOffice = kept((visit: ShopVisit): StaffOffice => {
  const { host, frame } = visit;
  const memberPath = (playerId: string) => shopPath(visit.shop.id, 'staff', playerId);
  return {
    frame,
    kind: 'shop',
    // A getter, so that each read sees the present staff. A plain value would stay as it was when
    // the office was made, possibly before the list was loaded.
    get staff() {
      return (shopStaff(visit).staff ?? []).map(staffMember);
    },
    get candidates() {
      return (shopStaff(visit).found ?? []).map(candidate);
    },
    get viewer() {
      const { role, viewerCan } = visit.shop;
      // Whether the viewer is the primary owner is known only from the staff list. Until that is
      // loaded, or if the viewer isn't in it, the answer is no.
      const own = shopStaff(visit).staff?.find(({ playerId }) => playerId === host.playerId);
      return {
        playerId: host.playerId,
        role: role ?? '',
        isPrimary: own?.isPrimary ?? false,
        can: viewerCan,
      };
    },
    words: wordsFor(visit),
    roleLabel: shopRoleLabel,
    picture: host.picture,
    mayOwn: ({ role }) => role !== null,

    // The changes lie beside the id in the body, as in `{ playerId: 'Lorne', role: 'ASSISTANT' }`.
    add: (playerId, changes) => host.api('POST', shopPath(visit.shop.id, 'staff'), { playerId, ...changes }),
    save: (member, changesOf) =>
      sendEdit(host, {
        path: memberPath(member.id),
        known: member,
        // Reads the whole list and picks out the member. The result is undefined if the list can't
        // be loaded, and also if the member is no longer in it.
        async newest() {
          const staff = await broughtAtOnce(
            host.api('GET', shopPath(visit.shop.id, 'staff')),
            list(StaffEntry),
          );
          const entry = staff?.find(({ playerId }) => playerId === member.id);
          return entry && staffMember(entry);
        },
        body: changesOf,
      }),
    remove: (playerId) => host.api('DELETE', memberPath(playerId)),
    async transfer(playerId) {
      const answer = await host.api('POST', shopPath(visit.shop.id, 'transfer'), { playerId });
      // The viewer has fewer permissions after the transfer, so reload them.
      if (answer.ok) void visit.refresh();
      // The answer is returned without waiting for the refresh, and a refused transfer doesn't
      // start one.
      return answer;
    },
    // Leaves the staff view before the reload, and returns the reload so that the caller can wait
    // for it.
    left() {
      visit.go('shop');
      return visit.refresh();
    },
    async refresh() {
      // The search is cleared too, or a person who was just invited could still be offered among
      // the results.
      Object.assign(shopStaff(visit), { query: '', isSearching: false, found: null });
      await loadShopStaff(visit);
    },
  };
});

/**
 * A role without a label is shown by its raw name.
 */
function shopRoleLabel(role: string): string {
  return ownValue(SHOP_ROLE_LABELS, role) ?? (role || 'Unknown role');
}

function wordsFor(visit: ShopVisit): StaffWords {
  return {
    add: 'Add',
    added: (name, role) => `Invited ${name} as ${role}. They must accept before they get access.`,
    addFailed: 'Could not add that person',
    save: 'Save Changes',
    transfer: 'Transfer Ownership',
    // The shop's name is read when the question is asked, so a name that was saved in the meantime
    // is already in it.
    transferQuestion: (name) => ({
      message: `Make ${name} the primary owner of "${visit.shop.name}"? You stay an Owner, and custom permissions are reset for both of you.`,
      yes: 'Transfer ownership',
      danger: true,
    }),
    leave: 'Leave shop',
    leaveQuestion: () => ({
      message: `Leave ${visit.shop.name}? You will lose access to manage it.`,
      yes: 'Leave shop',
      danger: true,
    }),
    keep: 'Cancel',
  };
}
