import { id, list, number, oneOf, orNull, type Read, record, text } from '#shared/lib/reading';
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
};
export type LfgServerEvents = EventsOf<typeof LfgServerEvents>;

export interface LfgClientEvents {
  'lfg:subscribe': (request: { playerId?: string }) => void;
  'lfg:unsubscribe': () => void;
  /** Asks a friend into the sender's lobby. */
  'friend:invite': (request: { targetPlayerId: string; lobbyCode: string }) => void;
}
