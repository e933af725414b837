import { randomUUID } from 'node:crypto';
import type { HouseProfile } from '#shared/api/houses';
import type { PlayerRecord } from '#shared/api/players';
import { DEFAULT_EMBLEM_COLOR } from '#shared/houses/house-choices';
import { HOUR_MS } from '#shared/lib/dates';
import { sortedBy } from '#shared/lib/sorting';
import type { HouseAction } from '#shared/permissions/action-labels';
import { type HouseRole, PERMISSION_DOMAINS } from '#shared/permissions/domains';
import { effectiveActions, type StaffGrants } from '#shared/permissions/staff-permissions';

/** The assumed duration of an event without an end. */
const USUAL_EVENT_MS = 4 * HOUR_MS;

export interface HouseMember {
  role: HouseRole;
  grants: StaffGrants;
  readonly joinedAt: Date;
}

export interface HouseInvite {
  readonly id: string;
  readonly inviter: PlayerRecord;
  readonly player: PlayerRecord;
  readonly expiresAt: Date;
  isDeclined: boolean;
}

export interface HouseAnnouncement {
  readonly id: string;
  readonly author: PlayerRecord;
  text: string;
  pinned: boolean;
  readonly createdAt: Date;
  editedAt: Date | null;
}

export interface HouseEvent {
  readonly id: string;
  name: string;
  type: string;
  startsAt: Date;
  endsAt: Date | null;
  location: string | null;
  maxPlayers: number | null;
  imageUrl: string | null;
  readonly going: Set<PlayerRecord>;
  readonly createdAt: Date;
}

export interface House extends HouseProfile {
  readonly id: string;
  readonly isSample: boolean;
  readonly createdAt: Date;
  /** The invite code. It replaces an invitation, but not the approval of a join request. */
  code: string;
  membersCanPost: boolean;
  /** Exactly one of them is the owner. */
  readonly members: Map<PlayerRecord, HouseMember>;
  /** Player → when they asked to join. */
  readonly requests: Map<PlayerRecord, Date>;
  readonly bans: Map<PlayerRecord, Date>;
  invites: HouseInvite[];
  announcements: HouseAnnouncement[];
  events: HouseEvent[];
}

export function newHouse(given: Pick<House, 'name' | 'tag' | 'code' | 'createdAt'> & Partial<House>): House {
  return {
    id: randomUUID(),
    isSample: false,
    emblemColor: DEFAULT_EMBLEM_COLOR,
    imageUrl: null,
    bannerUrl: null,
    description: null,
    type: 'ONLINE',
    visibility: 'PUBLIC',
    joinPolicy: 'REQUEST',
    region: null,
    games: [],
    recruiting: false,
    playstyle: null,
    membersCanPost: true,
    members: new Map(),
    requests: new Map(),
    bans: new Map(),
    invites: [],
    announcements: [],
    events: [],
    ...given,
  };
}

export function newMember(role: HouseRole, joinedAt: Date): HouseMember {
  return { role, grants: { add: [], remove: [] }, joinedAt };
}

/** Makes the player a member, and removes their join request, invitations and ban. */
export function admit(house: House, player: PlayerRecord, now: Date): HouseMember {
  house.requests.delete(player);
  house.bans.delete(player);
  house.invites = house.invites.filter((invite) => invite.player !== player);
  const member = house.members.get(player) ?? newMember('MEMBER', now);
  house.members.set(player, member);
  return member;
}

/** Makes a member the owner. The previous owner becomes an ordinary member. */
export function handOver({ members }: House, heir: HouseMember): void {
  const none = () => ({ add: [], remove: [] });
  for (const member of members.values()) {
    if (member.role === 'OWNER') Object.assign(member, { role: 'MEMBER', grants: none() });
  }
  Object.assign(heir, { role: 'OWNER', grants: none() });
}

/** Removes the player from members, requests and events, but keeps a ban. */
export function remove(house: House, player: PlayerRecord): void {
  house.members.delete(player);
  house.requests.delete(player);
  for (const { going } of house.events) going.delete(player);
}

export function ownerOf({ members }: House): PlayerRecord | null {
  return [...members].find(([, { role }]) => role === 'OWNER')?.[0] ?? null;
}

/**
 * The member who takes over when the owner is gone: the one of the highest rank, and among equals the one who joined
 * first.
 */
export function heirOf({ members }: House): HouseMember | null {
  const { rank } = PERMISSION_DOMAINS.house;
  const others = [...members.values()].filter(({ role }) => role !== 'OWNER');
  const [heir] = sortedBy(
    others,
    (a, b) => rank[b.role] - rank[a.role] || a.joinedAt.getTime() - b.joinedAt.getTime(),
  );
  return heir ?? null;
}

/** The player's permissions in the House; none for players who aren't members. */
export function actionsOf({ members }: House, player: PlayerRecord): string[] {
  const member = members.get(player);
  return member
    ? effectiveActions(PERMISSION_DOMAINS.house, member.role, member.grants, member.role === 'OWNER')
    : [];
}

export function mayDo(house: House, player: PlayerRecord, action: HouseAction): boolean {
  return actionsOf(house, player).includes(action);
}

export function isOpen({ isDeclined, expiresAt }: HouseInvite, now: Date): boolean {
  return !isDeclined && expiresAt > now;
}

/** True if somebody who may approve members has invited the player, so that no further approval is needed. */
export function isAskedIn(house: House, player: PlayerRecord, now: Date): boolean {
  return house.invites.some(
    (invite) =>
      invite.player === player && isOpen(invite, now) && mayDo(house, invite.inviter, 'members.approve'),
  );
}

export function isOver({ startsAt, endsAt }: Pick<HouseEvent, 'startsAt' | 'endsAt'>, now: Date): boolean {
  return (endsAt?.getTime() ?? startsAt.getTime() + USUAL_EVENT_MS) <= now.getTime();
}

/** Events that aren't over yet, including running ones, the earliest first. */
export function upcomingEvents({ events }: House, now: Date): HouseEvent[] {
  return sortedBy(
    events.filter((event) => !isOver(event, now)),
    (a, b) => a.startsAt.getTime() - b.startsAt.getTime(),
  );
}

export interface HouseActivity {
  kind: 'join' | 'announcement' | 'event';
  at: Date;
  /** The name of the new member, or the title of the announcement or event. */
  title: string;
}

/** What has happened in the House, latest first. */
export function activityOf({ members, announcements, events }: House): HouseActivity[] {
  const happened: HouseActivity[] = [
    ...[...members].map(([{ displayName }, { joinedAt }]) => ({
      kind: 'join' as const,
      at: joinedAt,
      title: displayName,
    })),
    ...announcements.map(({ text, createdAt }) => ({
      kind: 'announcement' as const,
      at: createdAt,
      title: text,
    })),
    ...events.map(({ name, createdAt }) => ({ kind: 'event' as const, at: createdAt, title: name })),
  ];
  return sortedBy(happened, (a, b) => b.at.getTime() - a.at.getTime());
}
