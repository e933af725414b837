/*
 * Derives the default permissions of staff roles from the keys of the label table. Top roles, and
 * shop managers, start from the complete list of their domain, while lower roles name their
 * actions one by one. Each domain also carries the ranks and the reserved actions that the staff
 * rules need, so those rules can be written once and take the domain as an argument.
 */
import { differenceLists } from '#shared/lib/lists';
import {
  ACTION_LABELS,
  type HouseAction,
  type PermissionDomainName,
  type ShopAction,
  type TournamentAction,
} from './action-labels';

/** The staff roles for Houses, shops or tournaments, with their default permissions. */
export interface PermissionDomain<Role extends string = string, Action extends string = string> {
  /** Highest first. */
  roles: readonly Role[];
  /** A higher rank outranks a lower one. Roles may have the same rank. */
  rank: Readonly<Record<Role, number>>;
  /**
   * Defaults only: grants can add to or remove from them for one staff member. A list may contain
   * reserved actions, so it alone doesn't decide what a member may do.
   */
  actions: Readonly<Record<Role, readonly Action[]>>;
  /** Reserved for the primary owner; can't be granted. */
  ownerOnly: readonly Action[];
  /** The permission to edit other staff members. */
  manageAction: Action;
  /** The role of the primary owner. It can't be assigned. */
  primaryRole?: Role;
}

export type HouseRole = 'OWNER' | 'OFFICER' | 'EVENT_ORGANIZER' | 'MEMBER';
export type ShopRole = 'OWNER' | 'MANAGER' | 'ASSISTANT';
export type TournamentRole = 'host' | 'venue' | 'scorekeeper';

/**
 * `Object.keys` is typed as string[], hence the cast. It returns these keys in the order of the
 * table, which becomes the owner's order.
 */
function actionsOf<Action extends string>(labels: Readonly<Record<Action, unknown>>): Action[] {
  return Object.keys(labels) as Action[];
}

const HOUSE_ACTIONS = actionsOf(ACTION_LABELS.house);
const SHOP_ACTIONS = actionsOf(ACTION_LABELS.shop);
export const ORGANIZER_ACTIONS = actionsOf(ACTION_LABELS.tournament);

const HOUSE_DOMAIN: PermissionDomain<HouseRole, HouseAction> = {
  roles: ['OWNER', 'OFFICER', 'EVENT_ORGANIZER', 'MEMBER'],
  rank: { OWNER: 4, OFFICER: 3, EVENT_ORGANIZER: 2, MEMBER: 1 },
  actions: {
    OWNER: HOUSE_ACTIONS,
    OFFICER: [
      'members.invite',
      'members.approve',
      'members.kick',
      'members.ban',
      'announcements.manage',
      'events.manage',
      'code.view',
      'events.image',
      'feed.moderate',
      'feed.pin',
    ],
    EVENT_ORGANIZER: ['events.manage', 'events.image', 'members.invite'],
    MEMBER: ['members.invite'],
  },
  ownerOnly: ['ownership.transfer', 'house.disband'],
  manageAction: 'members.promote',
  primaryRole: 'OWNER',
};

/**
 * Serves both as the reserved list and as what managers lack: 21 shop actions less these 2 leave
 * 19.
 */
const SHOP_OWNER_ONLY: readonly ShopAction[] = ['ownership.transfer', 'billing.manage'];

/**
 * Without a `primaryRole`, OWNER stays assignable here, unlike in a House.
 */
const SHOP_DOMAIN: PermissionDomain<ShopRole, ShopAction> = {
  roles: ['OWNER', 'MANAGER', 'ASSISTANT'],
  rank: { OWNER: 3, MANAGER: 2, ASSISTANT: 1 },
  actions: {
    OWNER: SHOP_ACTIONS,
    MANAGER: differenceLists(SHOP_ACTIONS, SHOP_OWNER_ONLY),
    ASSISTANT: [
      'event.create',
      'event.edit',
      'event.delete',
      'event.media',
      'series.manage',
      'registrations.manage',
      'staff.view',
      'feed.post',
      'feed.moderate',
      'media.manage',
      'announcements.manage',
    ],
  },
  ownerOnly: SHOP_OWNER_ONLY,
  manageAction: 'staff.manage',
};

/**
 * Venue and scorekeeper share rank 2, so neither outranks the other. 'event.delete' is in the
 * host's defaults although it is reserved; `effectiveActions` is expected to withhold it from a
 * host who isn't the primary owner.
 */
export const TOURNAMENT_DOMAIN: PermissionDomain<TournamentRole, TournamentAction> = {
  roles: ['host', 'venue', 'scorekeeper'],
  rank: { host: 3, venue: 2, scorekeeper: 2 },
  actions: {
    host: differenceLists(ORGANIZER_ACTIONS, ['ownership.transfer']),
    venue: ['branding.upload', 'view.settings', 'announce.post', 'timer.control', 'event.prizes'],
    scorekeeper: [
      'result.report',
      'result.override',
      'checkin.manage',
      'table.assign',
      'round.pair',
      'round.start',
      'player.swap',
      'player.drop',
      'waitlist.manage',
      'seed.manage',
    ],
  },
  ownerOnly: ['event.delete', 'ownership.transfer'],
  manageAction: 'staff.manage',
};

export const PERMISSION_DOMAINS = {
  house: HOUSE_DOMAIN,
  shop: SHOP_DOMAIN,
  tournament: TOURNAMENT_DOMAIN,
} as const satisfies Record<PermissionDomainName, PermissionDomain>;
