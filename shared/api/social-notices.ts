import { id, nothing, optional, type Read, record, text } from '#shared/lib/reading';
import type { EventsOf } from './events';

/** Somebody has mentioned the player. */
export const MentionNotice = record({
  from: optional(record({ playerId: id, name: text })),
  /** The text around the mention, with its tokens. */
  snippet: text,
  /** Left out for a mention in a feed. */
  conversationId: optional(id),
});
export type MentionNotice = Read<typeof MentionNotice>;

/** Somebody has asked the player into a house. */
export const HouseInviteNotice = optional(record({ house: optional(record({ name: optional(text) })) }));
export type HouseInviteNotice = Read<typeof HouseInviteNotice>;

/** What players are told of each other, wherever in the client they are. */
export const SocialServerEvents = {
  'chat:mention': MentionNotice,
  'chat:request': nothing,
  'chat:request:accepted': nothing,
  'house:invite': HouseInviteNotice,
};
export type SocialServerEvents = EventsOf<typeof SocialServerEvents>;
