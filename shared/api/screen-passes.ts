import {
  date,
  filledText,
  flag,
  givenList,
  givenText,
  id,
  list,
  oneOf,
  optional,
  orNull,
  picture,
  type Read,
  record,
  text,
  withDefault,
} from '#shared/lib/reading';

/** What a pass allows its holder to do on a screen. */
export const ScreenPowers = record({ takeover: flag, message: flag });
export type ScreenPowers = Read<typeof ScreenPowers>;

export const PASS_STATUSES = ['pending', 'scheduled', 'active', 'declined', 'revoked', 'ended'] as const;
export type PassStatus = (typeof PASS_STATUSES)[number];

/** Temporary control over a shop's screen, granted to a player. */
export const ScreenPass = record({
  id,
  screenId: id,
  screenName: text,
  shopName: text,
  /** ISO times. */
  startsAt: date,
  endsAt: date,
  status: oneOf(PASS_STATUSES, 'ended'),
  /** If set, the only tournament that may be shown. */
  tournamentId: orNull(text),
  tournamentName: optional(text),
  /** The message that is currently on the screen. */
  message: optional(text),
  /** The tournament that the screen shows now. */
  shownTournamentId: optional(id),
  powers: ScreenPowers,
  viewerCan: record({ accept: flag, decline: flag, ...ScreenPowers.fields }),
});
export type ScreenPass = Read<typeof ScreenPass>;

/** GET `/api/me/screen-passes` */
export const ScreenPassesAnswer = record({ passes: list(ScreenPass) });
export type ScreenPassesAnswer = Read<typeof ScreenPassesAnswer>;

/** A pass as the shop's staff sees it. */
export const ScreenPassRow = record({
  id,
  grantee: record({ displayName: text, avatarUrl: orNull(picture) }),
  /** A `PassStatus`, or another word for how it ended. */
  status: withDefault(filledText, 'ended'),
  startsAt: date,
  endsAt: date,
  powers: ScreenPowers,
  tournamentId: orNull(text),
  tournamentName: optional(text),
  viewerCan: record({ revoke: flag }),
});
export type ScreenPassRow = Read<typeof ScreenPassRow>;

/** GET `/api/shops/<shop id>/screens/<id>/passes`. DELETE `.../<pass id>` revokes a pass. */
export const GivenPassesAnswer = record({ passes: givenList(ScreenPassRow), history: list(ScreenPassRow) });
export type GivenPassesAnswer = Read<typeof GivenPassesAnswer>;

/** POST `/api/shops/<shop id>/screens/<id>/passes` */
export const PassGrant = record({
  granteeId: id,
  startsAt: givenText,
  endsAt: givenText,
  powers: ScreenPowers,
  tournamentId: optional(id),
});
export type PassGrant = Read<typeof PassGrant>;

/** Codes that the service sends in `error` when a pass can't be granted. */
export type GrantErrorCode =
  | 'pass_cap_reached'
  | 'grantee_is_staff'
  | 'grantee_not_verified'
  | 'cannot_grant_self'
  | 'player_not_found'
  | 'tournament_ended'
  | 'tournament_not_found';

/** Codes that the service sends in `error` when the holder can't use a pass. */
export type PassErrorCode =
  | 'pass_not_pending'
  | 'not_found'
  | 'screen_in_use'
  | 'tournament_ended'
  | 'screen_not_found'
  | 'staff_message';
