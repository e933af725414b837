import { id, nothing, optional, type Read, record, text } from '#shared/lib/reading';
import type { EventsOf } from './events';

/** Somebody mentioned the player. */
export const MentionNotice = record({
  from: optional(record({ playerId: id, name: text })),
  /** The text around the mention, with its tokens. */
  snippet: text,
  /** Missing for a mention in a feed. */
  conversationId: optional(id),
});
export type MentionNotice = Read<typeof MentionNotice>;

/** Somebody invited the player into a House. */
export const HouseInviteNotice = optional(record({ house: optional(record({ name: optional(text) })) }));
export type HouseInviteNotice = Read<typeof HouseInviteNotice>;

/** Notices about other players, shown on every screen of the client. */
export const SocialServerEvents = {
  'chat:mention': MentionNotice,
  'chat:request': nothing,
  'chat:request:accepted': nothing,
  'house:invite': HouseInviteNotice,
};
export type SocialServerEvents = EventsOf<typeof SocialServerEvents>;
