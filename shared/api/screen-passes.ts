import { flag, id, list, oneOf, optional, orNull, type Read, record, text } from '#shared/lib/reading';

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
  startsAt: text,
  endsAt: text,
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

/** What the service says in `error` instead of a text. */
export type PassErrorCode =
  | 'pass_not_pending'
  | 'not_found'
  | 'screen_in_use'
  | 'tournament_ended'
  | 'screen_not_found'
  | 'staff_message';
