import { isGameType } from '#shared/games/game-types';
import {
  HOUSE_JOIN_POLICIES,
  HOUSE_TYPES,
  HOUSE_VISIBILITIES,
  PLAY_STYLES,
} from '#shared/houses/house-choices';
import {
  date,
  either,
  filledText,
  flag,
  givenList,
  givenNumber,
  givenText,
  guarded,
  id,
  idOrNone,
  list,
  madeBy,
  number,
  oneOf,
  optional,
  orNull,
  picture,
  type Read,
  record,
  text,
  withDefault,
} from '#shared/lib/reading';
import { textOf } from '#shared/lib/texts';
import { StaffEntry } from './staff';

/** Houses (player groups): `/api/groups/…`. Times are ISO times. Images are paths on the service or URLs. */

const MEMBERSHIPS = ['ACTIVE', 'PENDING', 'BANNED'] as const;
const membership = oneOf(MEMBERSHIPS);
const games = list(guarded(isGameType));
/** One of the roles in `PERMISSION_DOMAINS.house`, or one added later. */
const role = text;

const Person = record({ id, displayName: text, avatarUrl: orNull(picture) });

/** The public profile that a House writes about itself. */
export const HouseProfile = record({
  name: text,
  /** A short tag in capital letters. */
  tag: text,
  /** "#" and six hexadecimal digits. */
  emblemColor: text,
  imageUrl: orNull(picture),
  bannerUrl: orNull(picture),
  description: orNull(text),
  type: oneOf(HOUSE_TYPES, 'ONLINE'),
  visibility: oneOf(HOUSE_VISIBILITIES, 'PUBLIC'),
  joinPolicy: oneOf(HOUSE_JOIN_POLICIES, 'REQUEST'),
  /** One of `REGIONS`. */
  region: orNull(text),
  games,
  recruiting: flag,
  playstyle: orNull(oneOf(PLAY_STYLES.map((style) => style.id))),
});
export type HouseProfile = Read<typeof HouseProfile>;

/** A House as shown in lists. */
export const HouseRow = record({
  id,
  ...HouseProfile.fields,
  type: oneOf(HOUSE_TYPES, 'LOCAL'),
  /** Game types. Some may be newer than this client. */
  games: list(filledText),
  /** Set instead of `games` for Houses that were founded before a House could have several games. */
  gameType: optional(filledText),
  memberCount: number,
  isSample: flag,
  /** A few members, for the avatars in lists. */
  avatars: list(record({ ...Person.fields, id: idOrNone })),
});
export type HouseRow = Read<typeof HouseRow>;

/** GET `/api/groups`: returns `rows` and `total` with `paged=1`, otherwise a plain list. */
export const HousesAnswer = either(
  record({ rows: list(HouseRow), total: orNull(givenNumber) }),
  list(HouseRow),
);
export type HousesAnswer = Read<typeof HousesAnswer>;

/** GET `/api/groups/mine`: Houses that the player belongs to or has asked to join. */
export const MyHouse = record({
  ...HouseRow.fields,
  myRole: role,
  myStatus: withDefault(membership, 'ACTIVE'),
  /** Open join requests. Only sent to members who may approve them. */
  pendingCount: number,
});
export type MyHouse = Read<typeof MyHouse>;

/** GET `/api/groups/stats` */
export const HouseStats = record({
  housesActive: optional(number),
  members: optional(number),
  eventsThisMonth: optional(number),
  popularGames: list(record({ gameType: guarded(isGameType), houses: number })),
});
export type HouseStats = Read<typeof HouseStats>;

/** `permissions` are only sent to members who may change them; everybody gets their own. */
export const HouseMember = record({
  ...StaffEntry.fields,
  displayName: orNull(text),
  role,
  /** Accepts any letter case, because some services send "pending". */
  status: madeBy((value) => MEMBERSHIPS.find((one) => one === textOf(value).toUpperCase()) ?? 'ACTIVE'),
});
export type HouseMember = Read<typeof HouseMember>;

/** GET `/api/groups/<id>`, limited to what the viewer may see. */
export const House = record({
  ...HouseRow.fields,
  /** May be missing: the caller knows it from the URL. */
  id: idOrNone,
  /** Not sent to non-members of a private House. */
  roster: optional(list(HouseMember)),
  ownerId: text,
  viewerStatus: orNull(membership),
  viewerRole: orNull(text),
  viewerCan: list(givenText),
  /**
   * Roles and permissions that the viewer may grant. If they are missing, they are derived from the viewer's own role.
   */
  viewerAssignableRoles: optional(list(givenText)),
  viewerGrantable: optional(list(givenText)),
  /** The invite code. Only sent to members who may see it. */
  code: optional(text),
  /** Join requests. Only sent to members who may approve them. */
  pending: list(record({ playerId: id, displayName: text, avatarUrl: orNull(picture) })),
  membersCanPost: withDefault(flag, true),
});
export type House = Read<typeof House>;

/** POST `/api/groups`, which returns the new House. */
export interface NewHouse extends Partial<Omit<HouseProfile, 'imageUrl' | 'bannerUrl'>> {
  name: string;
  tag: string;
}

/** PATCH `/api/groups/<id>`. Omitted fields stay unchanged. */
export const HouseChanges = record({
  description: optional(orNull(text)),
  visibility: optional(oneOf(HOUSE_VISIBILITIES)),
  joinPolicy: optional(oneOf(HOUSE_JOIN_POLICIES)),
  games: optional(games),
  recruiting: optional(flag),
  membersCanPost: optional(flag),
  playstyle: optional(HouseProfile.fields.playstyle),
  region: optional(orNull(text)),
  emblemColor: optional(text),
});
export type HouseChanges = Read<typeof HouseChanges>;

/** POST `/api/groups/<id>/join`, with `{ code }` if the House requires one. */
export const JoinAnswer = record({ status: oneOf(['ACTIVE', 'PENDING'], 'PENDING') });
export type JoinAnswer = Read<typeof JoinAnswer>;

/** PATCH `/api/groups/<id>/members/<player id>`. "kick" also declines a join request. */
export type HouseMemberChange =
  | { action: 'approve' | 'kick' | 'ban' | 'unban' }
  | { action: 'role'; role: string; grants?: { add: string[]; remove: string[] } };

/** POST `/api/groups/<id>/upload?kind=image`, `kind=banner` or `kind=event&eventId=<id>` */
export const HouseImageAnswer = record({ url: givenText });
export type HouseImageAnswer = Read<typeof HouseImageAnswer>;

/** POST `/api/groups/<id>/code/rotate` */
export const HouseCodeAnswer = record({ code: optional(text) });
export type HouseCodeAnswer = Read<typeof HouseCodeAnswer>;

const HouseBanRow = record({
  playerId: id,
  displayName: text,
  avatarUrl: orNull(picture),
  bannedAt: date,
});

/** GET `/api/groups/<id>/bans` */
export const HouseBansAnswer = record({ bans: givenList(HouseBanRow) });
export type HouseBansAnswer = Read<typeof HouseBansAnswer>;

/** An invitation that hasn't been answered yet. */
const HousePendingInvite = record({
  id,
  invitee: Person,
  inviter: record({ displayName: text }),
  expiresAt: date,
});

/** GET `/api/groups/<id>/invites` */
export const PendingInvitesAnswer = record({ invites: givenList(HousePendingInvite) });
export type PendingInvitesAnswer = Read<typeof PendingInvitesAnswer>;

export const HouseAnnouncement = record({
  id,
  text,
  pinned: flag,
  authorDisplayName: orNull(text),
  createdAt: date,
  editedAt: orNull(date),
});
export type HouseAnnouncement = Read<typeof HouseAnnouncement>;

/** GET `/api/groups/<id>/announcements`: pinned first, then newest first. */
export const HouseAnnouncementsAnswer = record({ announcements: givenList(HouseAnnouncement) });
export type HouseAnnouncementsAnswer = Read<typeof HouseAnnouncementsAnswer>;

/** POST and PATCH `/api/groups/<id>/announcements…` */
export interface AnnouncementChanges {
  text?: string;
  pinned?: boolean;
}

export const HouseEvent = record({
  id,
  name: text,
  /** One of `HOUSE_EVENT_TYPES`, or one added later. */
  type: text,
  startsAt: date,
  endsAt: orNull(date),
  location: orNull(text),
  /** Null for no limit. */
  maxPlayers: orNull(givenNumber),
  /** Null if the service doesn't count registrations. */
  registrationCount: orNull(givenNumber),
  /** The viewer has registered. */
  isRegistered: flag,
  imageUrl: orNull(picture),
});
export type HouseEvent = Read<typeof HouseEvent>;

/** GET `/api/groups/<id>/events`: upcoming events, soonest first. */
export const HouseEventsAnswer = record({ events: givenList(HouseEvent) });
export type HouseEventsAnswer = Read<typeof HouseEventsAnswer>;

/** PATCH `/api/groups/<id>/events/<event id>`. Omitted fields stay unchanged; null clears a field. */
export const HouseEventChanges = record({
  name: optional(text),
  type: optional(text),
  startsAt: optional(text),
  endsAt: optional(orNull(text)),
  location: optional(orNull(text)),
  maxPlayers: optional(orNull(givenNumber)),
});
export type HouseEventChanges = Read<typeof HouseEventChanges>;

/** POST `/api/groups/<id>/events` */
export type NewHouseEvent = HouseEventChanges & { name: string; type: string; startsAt: string };

export const NewHouseEventAnswer = record({ event: optional(record({ id })) });
export type NewHouseEventAnswer = Read<typeof NewHouseEventAnswer>;
