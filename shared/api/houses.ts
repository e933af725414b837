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

/** Houses, groups of players: `/api/groups/…`. Times are ISO times, pictures paths of the service or addresses. */

const MEMBERSHIPS = ['ACTIVE', 'PENDING', 'BANNED'] as const;
const membership = oneOf(MEMBERSHIPS);
const games = list(guarded(isGameType));
/** One of the roles of `PERMISSION_DOMAINS.house`, or one that is newer. */
const role = text;

const Person = record({ id, displayName: text, avatarUrl: orNull(picture) });

/** What a house says about itself. */
export const HouseProfile = record({
  name: text,
  /** A few capitals. */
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

/** A house in a list. */
export const HouseRow = record({
  id,
  ...HouseProfile.fields,
  type: oneOf(HOUSE_TYPES, 'LOCAL'),
  /** Game types, among them some that are newer than this client. */
  games: list(filledText),
  /** Houses founded long ago have one game, and no list. */
  gameType: optional(filledText),
  memberCount: number,
  isSample: flag,
  /** A few of the members. */
  avatars: list(record({ ...Person.fields, id: idOrNone })),
});
export type HouseRow = Read<typeof HouseRow>;

/** GET `/api/groups`: `rows` and `total` with `paged=1`, else a plain list. */
export const HousesAnswer = either(
  record({ rows: list(HouseRow), total: orNull(givenNumber) }),
  list(HouseRow),
);
export type HousesAnswer = Read<typeof HousesAnswer>;

/** GET `/api/groups/mine`: where the player is a member, or has asked to be one. */
export const MyHouse = record({
  ...HouseRow.fields,
  myRole: role,
  myStatus: withDefault(membership, 'ACTIVE'),
  /** How many ask to join, for those who may let them in. */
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

/** `permissions` are told to those who may change them, and everybody their own. */
export const HouseMember = record({
  ...StaffEntry.fields,
  displayName: orNull(text),
  role,
  /** In any case: "pending" counts, too. */
  status: madeBy((value) => MEMBERSHIPS.find((one) => one === textOf(value).toUpperCase()) ?? 'ACTIVE'),
});
export type HouseMember = Read<typeof HouseMember>;

/** GET `/api/groups/<id>`, as far as the viewer may know. */
export const House = record({
  ...HouseRow.fields,
  /** Whoever opens a house knows it from the address. */
  id: idOrNone,
  /** Left out for whoever looks at a private house from outside. */
  roster: optional(list(HouseMember)),
  ownerId: text,
  viewerStatus: orNull(membership),
  viewerRole: orNull(text),
  viewerCan: list(givenText),
  /** Roles and permissions that the viewer may give to others. Left out, they follow from the viewer's own. */
  viewerAssignableRoles: optional(list(givenText)),
  viewerGrantable: optional(list(givenText)),
  /** The invite code, for those who may see it. */
  code: optional(text),
  /** Who asks to join, for those who may let them in. */
  pending: list(record({ playerId: id, displayName: text, avatarUrl: orNull(picture) })),
  membersCanPost: withDefault(flag, true),
});
export type House = Read<typeof House>;

/** POST `/api/groups`, answered with the new house. */
export interface NewHouse extends Partial<Omit<HouseProfile, 'imageUrl' | 'bannerUrl'>> {
  name: string;
  tag: string;
}

/** PATCH `/api/groups/<id>`: what is left out stays. */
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

/** POST `/api/groups/<id>/join`, which takes `{ code }` where one is needed. */
export const JoinAnswer = record({ status: oneOf(['ACTIVE', 'PENDING'], 'PENDING') });
export type JoinAnswer = Read<typeof JoinAnswer>;

/** PATCH `/api/groups/<id>/members/<player id>`. Who asked to join is denied by "kick", too. */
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

/** One that nobody has answered yet. */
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

/** GET `/api/groups/<id>/announcements`: pinned ones first, then the latest. */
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
  /** One of `HOUSE_EVENT_TYPES`, or one that is newer than this client. */
  type: text,
  startsAt: date,
  endsAt: orNull(date),
  location: orNull(text),
  /** Null for as many as want to. */
  maxPlayers: orNull(givenNumber),
  /** Null where the service doesn't count. */
  registrationCount: orNull(givenNumber),
  /** The viewer goes. */
  isRegistered: flag,
  imageUrl: orNull(picture),
});
export type HouseEvent = Read<typeof HouseEvent>;

/** GET `/api/groups/<id>/events`: those to come, soonest first. */
export const HouseEventsAnswer = record({ events: givenList(HouseEvent) });
export type HouseEventsAnswer = Read<typeof HouseEventsAnswer>;

/** PATCH `/api/groups/<id>/events/<event id>`: what is left out stays, and null takes away. */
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
