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

/** What a pass lets its holder do on a screen. */
export const ScreenPowers = record({ takeover: flag, message: flag });
export type ScreenPowers = Read<typeof ScreenPowers>;

export const PASS_STATUSES = ['pending', 'scheduled', 'active', 'declined', 'revoked', 'ended'] as const;
export type PassStatus = (typeof PASS_STATUSES)[number];

/** Control over a shop's screen that somebody was given for a while. */
export const ScreenPass = record({
  id,
  screenId: id,
  screenName: text,
  shopName: text,
  /** ISO times. */
  startsAt: date,
  endsAt: date,
  status: oneOf(PASS_STATUSES, 'ended'),
  /** The only tournament that may be shown, if there is such a limit. */
  tournamentId: orNull(text),
  tournamentName: optional(text),
  /** What the screen says now. */
  message: optional(text),
  powers: ScreenPowers,
  viewerCan: record({ accept: flag, decline: flag, ...ScreenPowers.fields }),
});
export type ScreenPass = Read<typeof ScreenPass>;

/** GET `/api/me/screen-passes` */
export const ScreenPassesAnswer = record({ passes: list(ScreenPass) });
export type ScreenPassesAnswer = Read<typeof ScreenPassesAnswer>;

/** A pass as those see it who gave it. */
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

/** GET `/api/shops/<shop id>/screens/<id>/passes`; DELETE `.../<pass id>` takes the control away. */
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

/** What the service says in `error` instead of a text when a pass can't be given. */
export type GrantErrorCode =
  | 'pass_cap_reached'
  | 'grantee_is_staff'
  | 'grantee_not_verified'
  | 'cannot_grant_self'
  | 'player_not_found'
  | 'tournament_ended'
  | 'tournament_not_found';

/** The same for what its holder does with one. */
export type PassErrorCode =
  | 'pass_not_pending'
  | 'not_found'
  | 'screen_in_use'
  | 'tournament_ended'
  | 'screen_not_found'
  | 'staff_message';
