import { CHAT_CHANNELS } from '#shared/chat/channels';

/** The games to which a post can belong. */
export const FEED_GAME_OPTIONS = CHAT_CHANNELS.flatMap(({ gameType, label }) =>
  gameType ? [{ gameType, label }] : [],
);
