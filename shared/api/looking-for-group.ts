import {
  id,
  list,
  nothing,
  number,
  oneOf,
  optional,
  orNull,
  type Read,
  record,
  text,
} from '#shared/lib/reading';
import type { EventsOf } from './events';

/** The looking-for-group board on the app-wide connection. */

export const LfgListing = record({
  id,
  playerId: id,
  displayName: text,
  avatarUrl: orNull(text),
  mode: oneOf(['any', '1v1', '2v2'], 'any'),
  /** May be empty. */
  message: text,
  /** Hero slugs. */
  characters: list(text),
  skillRating: number,
  /** In milliseconds since the epoch, like the next one. */
  createdAt: number,
  expiresAt: number,
});
export type LfgListing = Read<typeof LfgListing>;

export const LfgServerEvents = {
  'lfg:listings': list(LfgListing),
  /** How many players are connected. */
  'lfg:online_count': number,
  /** Somebody asks the player into the lobby where they are themselves. */
  'lfg:invite_to': record({ targetPlayerId: id, fromName: text, lobbyCode: id }),
};
export type LfgServerEvents = EventsOf<typeof LfgServerEvents>;

export const LfgCommands = {
  'lfg:subscribe': record({ playerId: optional(text) }),
  'lfg:unsubscribe': nothing,
  /** Asks a friend into the sender's lobby. */
  'friend:invite': record({ targetPlayerId: id, lobbyCode: id }),
};
export type LfgCommands = EventsOf<typeof LfgCommands>;
