import { CHAT_CHANNELS } from '#shared/chat/channels';

/** The games that a post can be about. */
export const FEED_GAME_OPTIONS = CHAT_CHANNELS.flatMap(({ gameType, label }) =>
  gameType ? [{ gameType, label }] : [],
);
