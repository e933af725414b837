/*
 * Turns the internal House, with its maps keyed by player, into the plain records that clients
 * get. What goes in depends on the viewer: membership decides whether a private House shows its
 * details, and the viewer's permissions decide about the code, requests and staff settings.
 * houseRecord extends the row used in lists, so both hide the same fields.
 */
import type { HouseMember as HouseMemberRecord, House as HouseRecord, HouseRow } from '#shared/api/houses';
import type { PlayerRecord } from '#shared/api/players';
import { PERMISSION_DOMAINS } from '#shared/permissions/domains';
import { assignableRoles, grantableActions } from '#shared/permissions/staff-permissions';
import { summaryOf } from '../players/players';
import { actionsOf, type House, ownerOf } from './house';

const AVATARS_SHOWN = 4;

const { house: DOMAIN } = PERMISSION_DOMAINS;

/**
 * Picks the fields one by one, so that nothing else in the player's record gets into an answer.
 */
export function identityOf({ id, displayName, avatarUrl }: PlayerRecord) {
  return { playerId: id, displayName, avatarUrl };
}

/**
 * Being invited or having asked to join doesn't count: only members see the inside of a private
 * House.
 */
export function isHiddenFrom({ visibility, members }: House, viewer: PlayerRecord): boolean {
  return visibility === 'PRIVATE' && !members.has(viewer);
}

/** A House in a list. Players outside a private House get only its name, its pictures and how to join. */
export function houseRow(house: House, viewer: PlayerRecord): HouseRow {
  const isHidden = isHiddenFrom(house, viewer);
  return {
    id: house.id,
    name: house.name,
    tag: house.tag,
    emblemColor: house.emblemColor,
    imageUrl: house.imageUrl,
    bannerUrl: isHidden ? null : house.bannerUrl,
    description: isHidden ? null : house.description,
    type: house.type,
    visibility: house.visibility,
    joinPolicy: house.joinPolicy,
    region: house.region,
    games: isHidden ? [] : house.games,
    recruiting: house.recruiting,
    playstyle: house.playstyle,
    memberCount: house.members.size,
    isSample: house.isSample,
    avatars: isHidden ? [] : [...house.members.keys()].slice(0, AVATARS_SHOWN).map(summaryOf),
  };
}

export function statusIn(
  { members, requests, bans }: House,
  player: PlayerRecord,
): HouseRecord['viewerStatus'] {
  // The first match wins, so membership goes before a request and a request before a ban.
  if (members.has(player)) return 'ACTIVE';
  if (requests.has(player)) return 'PENDING';
  return bans.has(player) ? 'BANNED' : null;
}

/** A House with everything that the viewer may see of it. */
export function houseRecord(house: House, viewer: PlayerRecord): HouseRecord {
  const own = house.members.get(viewer);
  // Empty for players who aren't members, which leaves out the code and empties the staff lists
  // below.
  const can = actionsOf(house, viewer);
  const isManager = can.includes(DOMAIN.manageAction);
  const isHidden = isHiddenFrom(house, viewer);
  const principal = own ? { ...own, isPrimary: own.role === 'OWNER' } : null;

  // A function, so that the roster is only built for viewers who may see it. Members see their own
  // permissions; those of others are null unless the viewer is a manager.
  const roster = (): HouseMemberRecord[] =>
    [...house.members].map(([player, { role, grants }]) => ({
      ...identityOf(player),
      role,
      isPrimary: role === 'OWNER',
      status: 'ACTIVE',
      permissions: isManager || player === viewer ? grants : null,
    }));
  // The roster and code are left out entirely when they may not be seen, not sent as null:
  // spreading false adds no key. viewerGrantable is limited to actions that the viewer holds.
  return {
    ...houseRow(house, viewer),
    ...(isHidden ? { ownerId: '' } : { ownerId: ownerOf(house)?.id ?? '', roster: roster() }),
    viewerStatus: statusIn(house, viewer),
    viewerRole: own?.role ?? null,
    viewerCan: can,
    viewerAssignableRoles: isManager ? assignableRoles(DOMAIN, principal) : [],
    viewerGrantable: isManager ? grantableActions(DOMAIN).filter((action) => can.includes(action)) : [],
    ...(can.includes('code.view') && { code: house.code }),
    pending: can.includes('members.approve') ? [...house.requests.keys()].map(identityOf) : [],
    membersCanPost: house.membersCanPost,
  };
}
