import {
  date,
  id,
  idOrNone,
  list,
  nothing,
  number,
  oneOf,
  optional,
  orNull,
  picture,
  type Read,
  record,
  text,
} from '#shared/lib/reading';
import type { EventsOf } from './events';

/** The looking-for-group board on the app-wide connection. */

export const LFG_MESSAGE_MAX = 120;
export const LFG_HEROES_MAX = 5;
export const LFG_MODES = ['any', '1v1', '2v2'] as const;

export type LfgMode = (typeof LFG_MODES)[number];

export const LfgListing = record({
  id,
  playerId: idOrNone,
  displayName: text,
  avatarUrl: orNull(picture),
  /** One of `LFG_MODES`, or one added later. */
  mode: text,
  /** May be empty. */
  message: text,
  /** Hero slugs. */
  characters: list(text),
  skillRating: number,
  /** `createdAt` and `expiresAt` are in milliseconds since the epoch. */
  createdAt: number,
  expiresAt: number,
});
export type LfgListing = Read<typeof LfgListing>;

/** Why an action on the board was refused. */
const LfgRefusal = record({ error: optional(text), code: optional(text) });
export type LfgRefusal = Read<typeof LfgRefusal>;

/** Answers `lfg:create`: the id of the listing, or the reason for the refusal. */
export const CreateListingAnswer = record({ ...LfgRefusal.fields, id: optional(id) });
export type CreateListingAnswer = Read<typeof CreateListingAnswer>;

export const LfgServerEvents = {
  'lfg:listings': list(LfgListing),
  /** Replaces an earlier listing with the same id. */
  'lfg:new': LfgListing,
  'lfg:removed': id,
  'lfg:error': LfgRefusal,
  /** `until` is an ISO time. It is missing for a permanent mute. */
  'lfg:chat:muted': optional(record({ until: optional(date) })),
  /** How many players are connected. */
  'lfg:online_count': number,
  /** Somebody invites the player into their lobby. */
  'lfg:invite_to': record({ targetPlayerId: id, fromName: text, lobbyCode: id }),
};
export type LfgServerEvents = EventsOf<typeof LfgServerEvents>;

export const LfgCommands = {
  'lfg:subscribe': record({ playerId: optional(text) }),
  'lfg:unsubscribe': nothing,
  'lfg:create': record({ message: text, mode: oneOf(LFG_MODES, 'any'), characters: list(text) }),
  /** The listing's id. */
  'lfg:remove': id,
  /** Invites the author of a listing into the sender's lobby. */
  'lfg:invite': record({ listingId: id, lobbyCode: id }),
  /** Invites a friend into the sender's lobby. */
  'friend:invite': record({ targetPlayerId: id, lobbyCode: id }),
};
export type LfgCommands = EventsOf<typeof LfgCommands>;
