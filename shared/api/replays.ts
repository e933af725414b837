import {
  anything,
  date,
  given,
  id,
  idOrNone,
  list,
  number,
  optional,
  orNull,
  type Read,
  record,
  text,
} from '#shared/lib/reading';

/** A player's own past matches: `/api/games` and `/api/reels`. */

/** GET `/api/games?playerId=<id>&limit=<n>`, newest first. */
export const ReplayGameEntry = record({
  gameId: id,
  gameType: optional(text),
  /** The player's hero; null in card games. */
  characterSlug: orNull(text),
  characterName: orNull(text),
  mode: text,
  /** ISO time. */
  startedAt: date,
  /** ISO time; null while the match is running. */
  endedAt: orNull(date),
  /** "WIN", "LOSS" or "DRAW". */
  result: orNull(text),
  /** Shown if there is no `result`. */
  status: text,
  finalHp: orNull(number),
});
export type ReplayGameEntry = Read<typeof ReplayGameEntry>;

export const ReplayEvent = record({
  id: idOrNone,
  eventType: text,
  turnNumber: number,
  phase: text,
  data: anything,
});
export type ReplayEvent = Read<typeof ReplayEvent>;

export const ReplayMetadata = record({
  mode: text,
  startedAt: date,
  players: list(
    record({ id: idOrNone, displayName: text, characterSlug: orNull(text), result: orNull(text) }),
  ),
});
export type ReplayMetadata = Read<typeof ReplayMetadata>;

/** GET `/api/games/<id>/replay` */
export const ReplayRecord = record({ metadata: given(ReplayMetadata), events: list(ReplayEvent) });
export type ReplayRecord = Read<typeof ReplayRecord>;

export const REEL_TITLE_MAX = 100;

/** A section of a recorded match. Event numbers start at 0. */
export const Reel = record({
  id,
  gameId: id,
  title: text,
  description: orNull(text),
  startEventIndex: number,
  endEventIndex: number,
  /** ISO time. */
  createdAt: date,
});
export type Reel = Read<typeof Reel>;

/** POST `/api/reels`, which returns the reel. */
export const NewReel = record({
  playerId: id,
  gameId: id,
  title: text,
  startEvent: number,
  endEvent: number,
});
export type NewReel = Read<typeof NewReel>;
